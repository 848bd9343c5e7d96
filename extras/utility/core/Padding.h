#pragma once
#include "engine/base/Rect.h"
#include "engine/reflect/Type.h"

namespace ElbrinExtra {

/// Four margins of a rectangle. `top` is at its largest y.
struct Padding {
  DESCRIBED(Padding)

  float top = 0, bottom = 0, left = 0, right = 0;

  Padding() = default;
  Padding(float v, float h) : Padding(v, v, h, h) {}
  Padding(float top, float bottom, float left, float right)
      : top(top), bottom(bottom), left(left), right(right) {}
  /// What lies between `a` and the larger `b` around it.
  Padding(const engine::Rect& a, const engine::Rect& b);

  float Vert() const { return top + bottom; }
  float Horz() const { return left + right; }
  engine::Rect InsetRect(const engine::Rect& rect) const;
  engine::Rect OutsetRect(const engine::Rect& rect) const;
  bool operator==(const Padding&) const = default;
};

}  // namespace ElbrinExtra
