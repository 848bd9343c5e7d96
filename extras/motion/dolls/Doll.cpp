/*
 * Treats a doll as a list of parts: changes of mass, speed, force and stiffness run over
 * bodyparts, and poses are matched to it by part name. The list has to be filled first, by
 * FindBodyparts or from stored data, or these calls do nothing. Poses come from the pose holder
 * and are written to the local transforms, tweened there, or set as joint targets that physics
 * works towards.
 */
#include "motion/dolls/Doll.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace ElbrinExtra::Doll {

DESCRIBE(Doll) {
  type.Field<&Doll::hip>("hip");
  type.Field<&Doll::bodyparts>("bodyparts");
  type.Field<&Doll::poseHolder>("poseHolder");
  type.Field<&Doll::defaultDrive>("defaultDrive");
  type.Field<&Doll::loosenDrive>("loosenDrive");
  type.Method<&Doll::Loosen>("Loosen");
  type.Method<&Doll::Solidify>("Solidify");
  type.Method<&Doll::ClearVelocity>("ClearVelocity");
}

// ---- parts

void Doll::FindBodyparts() {
  bodyparts.clear();
  hip = nullptr;
  for (Bodypart* part : Owner().GetAllInChildren<Bodypart>()) {
    bodyparts.emplace_back(part);
    // The first hip found is kept; a later one is just another part.
    if (!hip && part->partName == PartName::Hip) hip = part;
  }
}

void Doll::DistributeMass() {
  float total = 0;
  std::vector<PartName> names;
  for (const auto& part : bodyparts) {
    total += part->rb->mass;
    names.push_back(part->partName);
  }
  const auto masses = BodypartUtils::GetNormalizedMasses(names);
  // The total was summed before this loop overwrites any mass. If bodies of 6 and 4 get shares of
  // 0.7 and 0.3, they end at 7 and 3.
  for (const auto& part : bodyparts) part->rb->mass = total * masses.at(part->partName);
}

// Reads the current masses, so it has to run again after DistributeMass has changed them.
void Doll::CorrectMassScales() {
  for (const auto& part : bodyparts) {
    if (!part->joint) continue;  // nothing holds the hip
    const engine::Rigidbody* connected = part->joint->ConnectedBody();
    part->joint->massScale = 1;
    // A part of 2 on a body of 8 gets 0.25. Without a body on either side the scale stays 1.
    part->joint->connectedMassScale = connected && part->rb ? part->rb->mass / connected->mass : 1;
  }
}

// ---- physics

void Doll::Loosen() {
  for (const auto& part : bodyparts) part->SetSlerpDrive(loosenDrive);
}

void Doll::Solidify(bool b) {
  for (const auto& part : bodyparts) part->Solidify(b);
}

void Doll::AddForce(glm::vec3 force, engine::ForceMode mode, std::optional<glm::vec3> position) {
  for (const auto& part : bodyparts) part->rb->AddForce(force, mode, position);
}

void Doll::SetVelocity(glm::vec3 velocity) {
  for (const auto& part : bodyparts) part->rb->velocity = velocity;
}

void Doll::ClearVelocity() {
  for (const auto& part : bodyparts) part->rb->velocity = part->rb->angularVelocity = glm::vec3(0);
}

// ---- poses

template <class F> void Doll::ForEachPart(const Pose& pose, F&& call) const {
  for (const PosePart& wanted : pose.parts) {
    // The first part of that name is taken, and a pose part that the doll lacks is skipped.
    const auto part = std::find_if(bodyparts.begin(), bodyparts.end(),
                                   [&wanted](const auto& one) { return one->partName == wanted.part; });
    if (part != bodyparts.end()) call(**part, wanted);
  }
}

std::shared_ptr<Pose> Doll::GetPose(std::string_view name, bool allowManual) const {
  return poseHolder ? poseHolder->GetPose(name, allowManual) : nullptr;
}

std::shared_ptr<Pose> Doll::SetToPose(std::string_view name) {
  // Manual poses are left out, because their turns are joint targets and not local rotations.
  auto pose = GetPose(name, false);
  if (!pose) return nullptr;
  ForEachPart(*pose, [](const Bodypart& part, const PosePart& wanted) {
    part.Owner().SetLocalPosition(wanted.localPos);
    part.Owner().SetLocalEuler(wanted.localEul);
  });
  return pose;
}

std::shared_ptr<Pose> Doll::TweenToPose(std::string_view name, float duration) {
  auto pose = GetPose(name, false);
  if (!pose) return nullptr;
  ForEachPart(*pose, [duration](const Bodypart& part, const PosePart& wanted) {
    engine::MoveLocalTo(part.Owner(), wanted.localPos, duration);
    engine::RotateLocalTo(part.Owner(), wanted.localRot, duration);
  });
  return pose;
}

std::shared_ptr<Pose> Doll::FollowPose(std::string_view name, const std::optional<CustomJointDrive>& drive) {
  auto pose = GetPose(name, true);
  // Compares pointers, which works because the holder gives out the same object for a name. This
  // returns before the drives are set, so another drive for the same pose takes hold only after
  // ClearFollowingPose.
  if (!pose || pose == followingPose) return pose;
  ForEachPart(*pose, [&](Bodypart& part, const PosePart& wanted) {
    part.SetSlerpDrive(drive.value_or(defaultDrive));
    if (!part.joint) return;
    // A clip pose holds local rotations, which are converted with the rotation the part had on
    // waking; OnWake must have run by then.
    part.joint->targetRotation =
        pose->isManual ? wanted.localRot : part.joint->TargetFor(wanted.localRot, part.startRotation);
  });
  followingPose = pose;
  return pose;
}

}  // namespace ElbrinExtra::Doll
