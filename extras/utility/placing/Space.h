#pragma once
#include <cstdint>

#include "engine/reflect/Type.h"

namespace ElbrinExtra {

/// Whether a pose is meant in the world or below the parent.
enum class Space : std::int32_t { World = 0, Self = 1 };
DESCRIBED_ENUM(Space, World, Self)

}  // namespace ElbrinExtra
