#include "utility/core/Padding.h"

#include "engine/reflect/Describe.h"
#include "utility/core/MathExtensions.h"

namespace ElbrinExtra {

DESCRIBE(Padding) {
  type.Field<&Padding::top>("top");
  type.Field<&Padding::bottom>("bottom");
  type.Field<&Padding::left>("left");
  type.Field<&Padding::right>("right");
}

Padding::Padding(const engine::Rect& a, const engine::Rect& b)
    : top(b.yMax() - a.yMax()), bottom(a.y - b.y), left(a.x - b.x), right(b.xMax() - a.xMax()) {}

engine::Rect Padding::InsetRect(const engine::Rect& rect) const {
  return *this == Padding() ? rect : MathExtensions::Grown(rect, -left, -right, -top, -bottom);
}

engine::Rect Padding::OutsetRect(const engine::Rect& rect) const {
  return *this == Padding() ? rect : MathExtensions::Grown(rect, left, right, top, bottom);
}

}  // namespace ElbrinExtra
