#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Marks the object that shows what the networks say. It does nothing itself.
class AdsConsole : public engine::Component {
  DESCRIBED(AdsConsole, engine::Component)
};
