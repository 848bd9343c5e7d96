#pragma once
#include "app/world/WorldSub.h"

/// The vehicles of one kind in a world's scene.
class AVehicleGroup : public WorldSub {};
