#include "utility/placing/RectTransformFollower.h"

#include <glm/matrix.hpp>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/Updater.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(RectTransformFollower) {
  type.Field<&RectTransformFollower::target>("target");
  type.Method<&RectTransformFollower::SetTarget>("SetTarget");
  type.Method<&RectTransformFollower::DoFollow>("DoFollow");
}

void RectTransformFollower::DoFollowImmediate() {
  RectTransform* own = RT();
  if (!own || !target) return;
  SceneObject& object = Owner();
  if (glm::determinant(glm::mat3(object.LocalToWorld())) == 0) return;  // it is scaled to nothing
  const auto corners = target->WorldCorners();
  const glm::vec3 &least = corners[0], &most = corners[2];

  const float depth = object.LocalPosition().z;
  object.SetPosition((least + most) / 2.0f);
  object.SetLocalPosition({glm::vec2(object.LocalPosition()), depth});

  const Rect rect = own->OwnRect();
  const glm::vec2 atLeast = glm::vec2(object.ToLocal(least)) - glm::vec2(rect.x, rect.y);
  const glm::vec2 atMost = glm::vec2(object.ToLocal(most)) - glm::vec2(rect.xMax(), rect.yMax());
  own->SetOffsetMin(own->OffsetMin() + atLeast);
  own->SetOffsetMax(own->OffsetMax() + atMost);
}

void RectTransformFollower::OnEnable() { Updater::Register(this); }
void RectTransformFollower::OnDisable() { Updater::Unregister(this); }

}  // namespace ElbrinExtra
