#pragma once
#include "engine/reflect/Type.h"

namespace ElbrinExtra {

/// What the pose of an object consists of; they can be combined, and -1 stands for all.
enum class TransformProperty { Position = 1, Rotation = 2, Scale = 4 };
DESCRIBED_FLAGS(TransformProperty, Position, Rotation, Scale)

namespace TransformPropertyExt {
constexpr bool IsAll(TransformProperty p) { return (static_cast<int>(p) & 7) == 7; }
constexpr bool Contains(TransformProperty p, TransformProperty q) {  // they share a property
  return (static_cast<int>(p) & static_cast<int>(q)) != 0;
}
}  // namespace TransformPropertyExt

}  // namespace ElbrinExtra
