#pragma once
#include <string>
#include <utility>
#include <vector>

namespace engine {
class Object;
}

/// Tells developers' lists what it holds.
class IDMeta {
 public:
  virtual ~IDMeta() = default;
  /// Identities, and what they name.
  virtual std::vector<std::pair<std::string, engine::Object*>> Meta() const = 0;
};
