#include "utility/core/Padding.h"

#include "utility/core/MathExtensions.h"

namespace ElbrinExtra {

Padding::Padding(const engine::Rect& a, const engine::Rect& b)
    : top(b.yMax() - a.yMax()), bottom(a.y - b.y), left(a.x - b.x), right(b.xMax() - a.xMax()) {}

engine::Rect Padding::InsetRect(const engine::Rect& rect) const {
  return *this == Padding() ? rect : MathExtensions::Grown(rect, -left, -right, -top, -bottom);
}

engine::Rect Padding::OutsetRect(const engine::Rect& rect) const {
  return *this == Padding() ? rect : MathExtensions::Grown(rect, left, right, top, bottom);
}

}  // namespace ElbrinExtra
