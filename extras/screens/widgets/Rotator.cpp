#include "screens/widgets/Rotator.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

DESCRIBE(ForceRotator) { type.Field<&ForceRotator::eulerAngle>("eulerAngle"); }

namespace Corvane {

DESCRIBE(Rotator) {
  type.Field<&Rotator::speed>("speed");
  type.Field<&Rotator::rotary>("rotary");
}

void Rotator::OnFrame() {
  const glm::vec3 degrees = rotary * (speed * engine::Time().delta * 100);
  Owner().SetLocalRotation(Owner().LocalRotation() * engine::FromEuler(degrees));
}

}  // namespace Corvane
