/*
 * Enters a body into the physics world while it is enabled, and collects the pushes for it.
 * Whatever their mode, pushes are stored as impulses, so their reader needs no mode.
 */
#include "engine/physics/Rigidbody.h"

#include "engine/physics/PhysicsWorld.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

namespace engine {

DESCRIBE(Rigidbody) {
  type.Field<&Rigidbody::mass>("mass");
  type.Field<&Rigidbody::drag>("drag");
  type.Field<&Rigidbody::angularDrag>("angularDrag");
  type.Field<&Rigidbody::constraints>("constraints");
  type.Field<&Rigidbody::useGravity>("useGravity");
  type.Field<&Rigidbody::isKinematic>("isKinematic");
  type.Field<&Rigidbody::collisionDetectionMode>("collisionDetectionMode");
}

void Rigidbody::OnEnable() { PhysicsWorld::Current().Enter(*this); }
void Rigidbody::OnDisable() {
  // Otherwise old pushes would act once the body is enabled again.
  pushes_.clear();
  PhysicsWorld::Current().Leave(*this);
}
void Rigidbody::OnHierarchyChanged() { PhysicsWorld::Current().BodiesChanged(); }

void Rigidbody::AddForce(glm::vec3 force, ForceMode mode, std::optional<glm::vec3> position) {
  // At step 0.02 and mass 3, 10 becomes 0.2 as Force, 0.6 as Acceleration, 30 as VelocityChange
  // and stays 10 as Impulse.
  if (mode == ForceMode::Force || mode == ForceMode::Acceleration) force *= Time().physicsStep;
  if (mode == ForceMode::Acceleration || mode == ForceMode::VelocityChange) force *= mass;
  pushes_.push_back({force, position});
}

}  // namespace engine
