#pragma once
#include "engine/physics/Collider.h"
#include "engine/physics/ConfigurableJoint.h"
#include "motion/dolls/BodypartUtils.h"

namespace ElbrinExtra::Doll {

/// One part of a doll, which hangs on its parent part by a joint.
class Bodypart : public engine::Component {
  DESCRIBED(Bodypart, engine::Component)
 public:
  struct CustomJointDrive {
    DESCRIBED(CustomJointDrive)
    float spring = 0, damp = 0, maxForce = 0;
  };

  engine::Ref<engine::Rigidbody> rb;
  engine::Ref<engine::ConfigurableJoint> joint;
  engine::Ref<engine::Collider> col;
  PartName partName = PartName::None;
  glm::vec3 startPosition{0};  // as it was below its parent when it woke
  glm::quat startRotation{1, 0, 0, 0};

  /// Finds its body, joint and collider, and takes the name that is most like that of its object.
  void Reset();
  void SetSlerpDrive(const CustomJointDrive& drive);
  /// How heavy it is, and what hangs on it.
  float CalculateMass(bool includeSelf, bool includeChild) const;
  /// Nothing but its parent moves it from now on, or physics does again.
  void Solidify(bool b);

  void OnWake() override;
};

}  // namespace ElbrinExtra::Doll
