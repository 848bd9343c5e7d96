#pragma once
#include <glm/gtc/quaternion.hpp>

#include "engine/physics/Rigidbody.h"

namespace engine {

/// A spring that turns towards where it is wanted.
struct JointDrive {
  DESCRIBED(JointDrive)
  float positionSpring = 0;  // the torque for each radian that is missing
  float positionDamper = 0;  // and against each radian a second
  float maximumForce = 1e9f;
};

/// Holds the body of its object at a point of another one, about which it turns freely, or as its drive
/// wants.
class ConfigurableJoint final : public Component {
  DESCRIBED(ConfigurableJoint, engine::Component)
 public:
  glm::vec3 anchor{0};  // the point, in the space of its object
  // The frame in which `targetRotation` is told: its first axis, and about where its second one points.
  glm::vec3 axis{1, 0, 0}, secondaryAxis{0, 1, 0};
  bool configuredInWorldSpace = false;   // the frame is that of the other body, not of this one
  glm::quat targetRotation{1, 0, 0, 0};  // from where it is wanted back to where it was joined
  JointDrive slerpDrive;
  // How much heavier each side counts for who reckons with the masses; the joint itself holds any two.
  float massScale = 1, connectedMassScale = 1;

  /// Null holds it to a point of the world.
  Rigidbody* ConnectedBody() const { return connectedBody_.Get(); }
  void SetConnectedBody(Ref<Rigidbody> body);
  /// The `targetRotation` that turns its object to this local rotation, if it had the other when it was
  /// joined.
  glm::quat TargetFor(const glm::quat& localRotation, const glm::quat& start) const;

  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class BodyWorld;
  void Join();
  glm::quat Frame() const;
  /// How this body is wanted to be turned, as the other one sees it.
  glm::quat WantedRotation() const;

  Ref<Rigidbody> connectedBody_;
  bool isJoined_ = false;
  glm::vec3 connectedAnchor_{0};  // where the other one held it, and how it was turned, when they were joined
  glm::quat start_{1, 0, 0, 0};
};

}  // namespace engine
