#pragma once
#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Collider;
class Rigidbody;
}  // namespace engine

/// A body that takes a log away over the floor, up to the collector: a trigger with a ColliderIdentifier of
/// the number 1.
class PeelingMachineRoller : public engine::Component {
  DESCRIBED(PeelingMachineRoller, engine::Component)

 public:
  float forceStrength = 100;  // it works for one physics step, on a mass of 1

  /// The action comes when it touches the collector.
  void Roll(glm::vec3 direction, std::function<void()> action);
  void ResetToDefault();

  void OnWake() override;

 private:
  void HandleOnTriggerEnterEvent(engine::Collider* collider);
  void Stop();

  engine::Ref<engine::Rigidbody> body_;
  bool rolling_ = false;
  std::function<void()> onCollided_;
  glm::vec3 originalPosition_{0};
  glm::quat originalRotation_{1, 0, 0, 0};
};
