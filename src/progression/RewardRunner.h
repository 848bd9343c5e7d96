#pragma once
#include "app/world/WorldSub.h"

/// Runs the rewards of a world while it is shown.
class RewardRunner : public WorldSub {};
