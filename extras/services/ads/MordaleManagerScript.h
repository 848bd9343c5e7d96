#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Shows how to talk with the publisher: it asks him for one of each, and logs what he says.
class MordaleManagerScript : public engine::Component {
  DESCRIBED(MordaleManagerScript, engine::Component)

 public:
  void OnStart() override;
};
