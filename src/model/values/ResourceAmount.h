#pragma once
#include <array>
#include <cstdint>

#include "engine/reflect/Type.h"

/// What the workshop builds with. The numbers are stored.
enum class ResourceType : std::int32_t { Timbrex = 1, Nail = 2, Paint = 3 };
DESCRIBED_ENUM(ResourceType, Timbrex, Nail, Paint)

namespace ResourceTypeUtils {
inline constexpr std::array AllTypes{ResourceType::Timbrex, ResourceType::Nail, ResourceType::Paint};
}

struct ResourceAmount {
  DESCRIBED(ResourceAmount)
  ResourceType resource = ResourceType::Timbrex;
  double amount = 0;
  bool operator==(const ResourceAmount&) const = default;
};
