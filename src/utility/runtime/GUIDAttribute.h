#pragma once
#include <string>

#include "engine/reflect/Member.h"

namespace ElbrinExtra {

/// Marks the text that holds a record's identity. Saves refer to records by it.
struct GUIDAttribute : engine::UniqueText {
  /// A new one: a random UUID, in small letters.
  static std::string Generate();
};

}  // namespace ElbrinExtra
