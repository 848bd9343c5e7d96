#include "utility/core/HashCode.h"

namespace ElbrinExtra {

// FNV-1a.
std::int32_t HashCode(std::string_view text) {
  std::uint32_t hash = 2166136261u;
  for (const char byte : text) hash = (hash ^ static_cast<unsigned char>(byte)) * 16777619u;
  return static_cast<std::int32_t>(hash);
}

}  // namespace ElbrinExtra
