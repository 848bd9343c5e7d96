#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// The name of a state, tag or parameter, or the number that stands for it. 0 stands for no name.
class AnimationName {
 public:
  constexpr AnimationName(int hash) : hash_(hash) {}  // NOLINT
  constexpr AnimationName(std::string_view name) {    // NOLINT
    if (name.empty()) return;
    std::uint32_t hash = 2166136261u;
    for (const char c : name) hash = (hash ^ static_cast<std::uint8_t>(c)) * 16777619u;
    hash_ = static_cast<int>(hash ? hash : 1);
  }
  constexpr AnimationName(const char* name) : AnimationName(std::string_view(name)) {}  // NOLINT
  AnimationName(const std::string& name) : AnimationName(std::string_view(name)) {}     // NOLINT

  constexpr int Hash() const { return hash_; }
  constexpr bool operator==(const AnimationName&) const = default;

 private:
  int hash_ = 0;
};

}  // namespace engine
