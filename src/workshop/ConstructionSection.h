#pragma once
#include "app/world/WorldSub.h"

/// The workshop in a world's scene.
class ConstructionSection : public WorldSub {};
