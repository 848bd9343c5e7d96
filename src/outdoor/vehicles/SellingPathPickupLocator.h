#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Marks where the trucks of a lane are loaded.
class SellingPathPickupLocator : public engine::Component {
  DESCRIBED(SellingPathPickupLocator, engine::Component)
};
