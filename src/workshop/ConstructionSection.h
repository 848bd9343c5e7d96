#pragma once
#include "app/life/WorldSub.h"

/// The workshop in a world's scene.
class ConstructionSection : public WorldSub {};
