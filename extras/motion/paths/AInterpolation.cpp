#include "motion/paths/AInterpolation.h"

#include "motion/paths/InterpolationExt.h"
#include "utility/core/Math3DUtils.h"

namespace ElbrinExtra::Points {

glm::vec3 AInterpolation::Position() const {
  return InterpolationExt::GetVector3(*this, [](const ALinked3DPoint& point) { return point.Pos(); });
}
glm::vec3 AInterpolation::Direction() const {
  return InterpolationExt::GetVector3(*this, [](const ALinked3DPoint& point) { return point.Dir(); });
}
glm::vec3 AInterpolation::Up() const {
  return InterpolationExt::GetVector3(*this, [](const ALinked3DPoint& point) { return point.Up(); });
}
float AInterpolation::TotalDist() const {
  return InterpolationExt::GetFloat(*this, [](const ALinked3DPoint& point) { return point.TotalDist(); });
}

glm::vec3 AInterpolation::CalculateSmoothPosition() const {
  const ALinked3DPoint *a = AA(), *b = AB();
  if (!a || !b || !a->APrev() || !b->ANext()) return Position();
  return Math3DUtils::GetCatmullRomPosition(Ratio(), a->APrev()->Pos(), a->Pos(), b->Pos(),
                                            b->ANext()->Pos());
}

}  // namespace ElbrinExtra::Points
