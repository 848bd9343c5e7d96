#include "motion/VehicleWheel.h"

#include "engine/reflect/Describe.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(VehicleWheel) {
  type.Field<&VehicleWheel::radius>("radius");
  type.Field<&VehicleWheel::mult>("mult");
  type.Field<&VehicleWheel::axes>("axes");
  type.Field<&VehicleWheel::fwAxes>("fwAxes");
}

void VehicleWheel::OnFrame() {
  if (!spinning_ || radius == 0) return;
  const glm::vec3 pos = Owner().Position();
  if (lastPos_ == pos) return;
  if (lastPos_) {
    const glm::vec3 way = pos - *lastPos_;
    glm::vec3 forward(AxisUtils::Dir(fwAxes));
    if (const Transform* parent = Owner().Parent()) forward = parent->DirectionToWorld(forward);
    const float rolled = glm::dot(forward, way) < 0 ? -glm::length(way) : glm::length(way);
    Owner().SetLocalRotation(glm::angleAxis(mult * rolled / radius, glm::vec3(AxisUtils::Dir(axes))) *
                             Owner().LocalRotation());
  }
  lastPos_ = pos;
}

}  // namespace ElbrinExtra
