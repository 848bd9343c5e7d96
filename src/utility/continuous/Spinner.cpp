#include "utility/continuous/Spinner.h"

#include <glm/geometric.hpp>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::MonoAnim {

DESCRIBE(Spinner) {
  type.Field<&Spinner::axis>("axis");
  type.Field<&Spinner::speed>("speed");
  type.Field<&Spinner::space>("space");
}

void Spinner::Begin() { cachedEul_ = Trans().LocalEuler(); }
void Spinner::Revert() { Trans().SetLocalEuler(cachedEul_); }

void Spinner::DoAnim() {
  if (axis == glm::vec3(0)) return;
  engine::SceneObject& object = Trans();
  const float angle = glm::radians(speed * DeltaTime() * speedScale);
  const glm::quat turn = glm::angleAxis(angle, glm::normalize(axis));
  space == Space::World ? object.SetRotation(turn * object.Rotation())
                        : object.SetLocalRotation(object.LocalRotation() * turn);
}

}  // namespace ElbrinExtra::MonoAnim
