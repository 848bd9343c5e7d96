#pragma once
#include "app/world/WorldSub.h"

/// The forests of a world's scene, with all who work there.
class Outdoor : public WorldSub {};
