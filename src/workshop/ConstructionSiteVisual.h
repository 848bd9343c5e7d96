#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// What is seen of the site.
class ConstructionSiteVisual : public engine::Component {
  DESCRIBED(ConstructionSiteVisual, engine::Component)
};
