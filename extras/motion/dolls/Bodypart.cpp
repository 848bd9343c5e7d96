/*
 * Ties a scene object to its body, joint and collider, and keeps the local place it had on waking.
 * Reset fills the references and the part name; the drive, mass and kinematic methods work on
 * those references. CalculateMass follows joints from body to body, not the object tree alone.
 */
#include "motion/dolls/Bodypart.h"

#include <limits>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/core/StringUtils.h"

namespace ElbrinExtra::Doll {

DESCRIBE(Bodypart::CustomJointDrive) {
  type.Field<&CustomJointDrive::spring>("spring");
  type.Field<&CustomJointDrive::damp>("damp");
  type.Field<&CustomJointDrive::maxForce>("maxForce");
}
DESCRIBE(Bodypart) {
  type.Field<&Bodypart::rb>("rb");
  type.Field<&Bodypart::joint>("joint");
  type.Field<&Bodypart::col>("col");
  type.Field<&Bodypart::partName>("partName");
  type.Method<&Bodypart::Solidify>("Solidify");
}

void Bodypart::OnWake() {
  startPosition = Owner().LocalPosition();
  startRotation = Owner().LocalRotation();
}

void Bodypart::Reset() {
  rb = Owner().Get<engine::Rigidbody>();
  joint = Owner().Get<engine::ConfigurableJoint>();
  col = Owner().GetInChildren<engine::Collider>();
  // Only what follows the first underscore counts. Without one, npos + 1 wraps to 0 and the whole
  // name is kept.
  const std::string_view name = Owner().Name(), key = name.substr(name.find('_') + 1);
  int least = std::numeric_limits<int>::max();
  for (const engine::EnumEntry& entry : engine::TypeOf<PartName>().EnumEntries()) {
    const int distance = StringUtils::LevenshteinDistance(entry.name, key);
    // On a tie the earlier entry stays.
    if (distance >= least) continue;
    least = distance;
    partName = static_cast<PartName>(entry.number);
  }
}

void Bodypart::SetSlerpDrive(const CustomJointDrive& drive) {
  if (joint) joint->slerpDrive = {drive.spring, drive.damp, drive.maxForce};
}

float Bodypart::CalculateMass(bool includeSelf, bool includeChild) const {
  float total = includeSelf ? rb->mass : 0;
  if (!includeChild) return total;
  for (const Bodypart* part : Owner().GetAllInChildren<Bodypart>()) {
    // Parts jointed to another body are left to the recursion, so none counts twice. A body of 10
    // with a child of 4 at scale 0.5, which carries 2 at scale 1, gives 10 + 2 + 2 = 14.
    if (!part->joint || !rb || part->joint->ConnectedBody() != rb.Get()) continue;
    total += part->rb->mass * part->joint->massScale + part->CalculateMass(false, true);
  }
  return total;
}

void Bodypart::Solidify(bool b) {
  if (rb) rb->isKinematic = b;
}

}  // namespace ElbrinExtra::Doll
