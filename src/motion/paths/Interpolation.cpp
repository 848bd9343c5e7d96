#include "motion/paths/Interpolation.h"

#include <glm/common.hpp>

#include "utility/core/Math3DUtils.h"

namespace ElbrinExtra::Pathing {

Interpolation::Interpolation(const std::vector<Point>& points, std::int32_t point1, std::int32_t point2,
                             float r)
    : index1(r == 1 ? point2 : point1), index2(r == 0 ? point1 : point2), ratio(r), points_(&points) {}

const Point* Interpolation::At(std::int32_t index) const {
  const bool exists = points_ && index >= 0 && index < static_cast<std::int32_t>(points_->size());
  return exists ? &(*points_)[static_cast<std::size_t>(index)] : nullptr;
}

template <class T> T Interpolation::Between(T Point::*member) const {
  const Point *a = point1(), *b = point2();
  if (!a || !b) return T(0);
  if (ratio == 0) return a->*member;
  if (ratio == 1) return b->*member;
  return glm::mix(a->*member, b->*member, ratio);
}

glm::vec3 Interpolation::smoothPosition() const {
  const Point *a = point1(), *b = point2();
  const Point *before = a ? At(a->prev) : nullptr, *after = b ? At(b->next) : nullptr;
  if (!before || !after) return position();
  return Math3DUtils::GetCatmullRomPosition(ratio, before->pos, a->pos, b->pos, after->pos);
}

}  // namespace ElbrinExtra::Pathing
