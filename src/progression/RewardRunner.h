#pragma once
#include "app/life/WorldSub.h"

/// Runs the rewards of a world while it is shown.
class RewardRunner : public WorldSub {};
