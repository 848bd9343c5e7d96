#pragma once
#include "app/world/WorldSub.h"

/// The factory in a world's scene.
class Indoor : public WorldSub {};
