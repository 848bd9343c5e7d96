#pragma once
#include "app/world/WorldSub.h"

/// Runs the orders of a world while it is shown.
class OrderRunner : public WorldSub {};
