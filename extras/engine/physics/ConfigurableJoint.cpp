/*
 * Fixes how two bodies stood to each other when they were joined, and translates between a target
 * told in the joint's own frame and the rotation a body is to have. Join measures anchor and start
 * rotation once for each connected body; SetConnectedBody has them measured anew. Each path
 * through Join, and disabling too, tells the physics world that its bodies changed.
 */
#include "engine/physics/ConfigurableJoint.h"

#include "engine/base/Vectors.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(JointDrive) {
  type.Field<&JointDrive::positionSpring>("positionSpring");
  type.Field<&JointDrive::positionDamper>("positionDamper");
  type.Field<&JointDrive::maximumForce>("maximumForce");
}
DESCRIBE(ConfigurableJoint) {
  type.Property<&ConfigurableJoint::ConnectedBody, &ConfigurableJoint::SetConnectedBody>("connectedBody")
      .Stored();
  type.Field<&ConfigurableJoint::anchor>("anchor");
  type.Field<&ConfigurableJoint::axis>("axis");
  type.Field<&ConfigurableJoint::secondaryAxis>("secondaryAxis");
  type.Field<&ConfigurableJoint::configuredInWorldSpace>("configuredInWorldSpace");
  type.Field<&ConfigurableJoint::targetRotation>("targetRotation");
  type.Field<&ConfigurableJoint::slerpDrive>("slerpDrive");
  type.Field<&ConfigurableJoint::massScale>("massScale");
  type.Field<&ConfigurableJoint::connectedMassScale>("connectedMassScale");
}

void ConfigurableJoint::SetConnectedBody(Ref<Rigidbody> body) {
  connectedBody_ = body;
  // Drops the old measurements. While the joint is disabled, the new ones wait for OnEnable.
  isJoined_ = false;
  if (IsActiveAndEnabled()) Join();
}

void ConfigurableJoint::OnEnable() { Join(); }
void ConfigurableJoint::OnDisable() { PhysicsWorld::Current().BodiesChanged(); }

/// Once for each body: switched off and on again, it holds as before, however its object hangs by then.
void ConfigurableJoint::Join() {
  if (!isJoined_) {
    const glm::vec3 place = Owner().ToWorld(anchor);
    connectedAnchor_ = place;
    start_ = Owner().Rotation();
    if (connectedBody_) {
      const SceneObject& other = connectedBody_->Owner();
      const glm::quat back = glm::inverse(other.Rotation());
      // In the axes of the other body but in world units, since its scale is not divided out.
      connectedAnchor_ = back * (place - other.Position());
      start_ = back * start_;
    }
    isJoined_ = true;
  }
  PhysicsWorld::Current().BodiesChanged();
}

glm::quat ConfigurableJoint::Frame() const {
  // The second axis need not be square to the first, only not parallel. With the defaults, forward
  // is (0, 0, 1) and the up direction (0, 1, 0).
  const glm::vec3 forward = glm::cross(axis, secondaryAxis);
  return LookRotation(forward, glm::cross(forward, axis));
}

glm::quat ConfigurableJoint::TargetFor(const glm::quat& localRotation, const glm::quat& start) const {
  const glm::quat frame = Frame(), back = glm::inverse(localRotation);
  // If localRotation equals start, the product in the middle cancels out and the target is the
  // identity.
  return glm::inverse(frame) * (configuredInWorldSpace ? start * back : back * start) * frame;
}

/// The reverse of it, for the bodies.
glm::quat ConfigurableJoint::WantedRotation() const {
  // Inverting the target undoes the order in TargetFor, so feeding its result back with the same
  // start_ yields localRotation again.
  const glm::quat frame = Frame(), turn = frame * glm::inverse(targetRotation) * glm::inverse(frame);
  return configuredInWorldSpace ? turn * start_ : start_ * turn;
}

}  // namespace engine
