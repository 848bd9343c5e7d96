#include "model/values/NameMask.h"

#include <algorithm>

std::int32_t MaskOfNames(std::span<const std::string> labels, std::span<const std::string_view> names) {
  std::uint32_t mask = 0;
  for (const std::string_view name : names) {
    const auto found = std::find(labels.begin(), labels.end(), name);
    if (found != labels.end()) mask |= 1u << (found - labels.begin()) % 32;
  }
  return static_cast<std::int32_t>(mask);
}
