#pragma once
#include <cstdint>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/base/Vectors.h"

namespace ElbrinExtra::Pathing {

/// A point of a path that was measured. Its neighbours are given by their places in the same list.
struct Point {
  static constexpr std::int32_t kNone = -1;

  std::int32_t index = 0;
  glm::vec3 pos{0};
  glm::vec3 dir{0};  // where the path leads from here
  glm::vec3 up = engine::kUp;
  float deltaDist = 0;  // from the point before
  float totalDist = 0;  // from the first one
  std::int32_t prev = kNone, next = kNone;

  void UpdateLinked(std::int32_t newPrev, std::int32_t newNext) {
    prev = newPrev;
    next = newNext;
  }
};

/// A place on a path between two neighbouring points. It reads them, so it is good while their list is.
class Interpolation {
 public:
  Interpolation() = default;  // nowhere: all is zero
  Interpolation(const std::vector<Point>& points, std::int32_t point)
      : Interpolation(points, point, point, 0) {}
  Interpolation(const std::vector<Point>& points, std::int32_t point1, std::int32_t point2, float ratio);

  std::int32_t index1 = Point::kNone, index2 = Point::kNone;
  float ratio = 0;  // of the way from the first to the second

  const Point* point1() const { return At(index1); }
  const Point* point2() const { return At(index2); }
  glm::vec3 position() const { return Between(&Point::pos); }
  glm::vec3 direction() const { return Between(&Point::dir); }  // shorter than 1 where the path turns
  glm::vec3 up() const { return Between(&Point::up); }
  float totalDist() const { return Between(&Point::totalDist); }
  /// On a smooth line through the points around it, where there are such.
  glm::vec3 smoothPosition() const;

 private:
  const Point* At(std::int32_t index) const;
  template <class T> T Between(T Point::*member) const;

  const std::vector<Point>* points_ = nullptr;
};

}  // namespace ElbrinExtra::Pathing
