/*
 * Makes poses from moments of animation clips and hands them out by name. A template samples its
 * clip on a sleeping copy of the figure, then reads the local transforms of those parts that are
 * switched on and that its mask allows. The holder looks through the manual poses if asked to,
 * then through the templates, and keeps what a template made, so that later calls get the same
 * object.
 */
#include "motion/dolls/PoseHolder.h"

#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "motion/dolls/Bodypart.h"
#include "utility/runtime/ObjectExtensions.h"

using engine::SceneObject;

namespace ElbrinExtra::Doll {

DESCRIBE(PosePart) {
  type.Field<&PosePart::part>("part");
  type.Field<&PosePart::localPos>("localPos");
  type.Field<&PosePart::localEul>("localEul");
  type.Field<&PosePart::localRot>("localRot");
}
DESCRIBE(Pose) {
  type.Field<&Pose::name>("name");
  type.Field<&Pose::isManual>("isManual");
  type.Field<&Pose::parts>("parts");
}
DESCRIBE(ManualPose) { type.Field<&ManualPose::pose>("pose"); }
DESCRIBE(AvatarMask) { type.Field<&AvatarMask::paths>("paths"); }
DESCRIBE(PoseTemplate) {
  type.Field<&PoseTemplate::name>("name");
  type.Field<&PoseTemplate::clip>("clip");
  type.Field<&PoseTemplate::mask>("mask");
  type.Field<&PoseTemplate::time>("time");
  type.Field<&PoseTemplate::normalizedTime>("normalizedTime");
}
DESCRIBE(PoseHolder) {
  type.Field<&PoseHolder::dollTemplate>("dollTemplate");
  type.Field<&PoseHolder::templates>("templates");
  type.Field<&PoseHolder::manuals>("manuals");
}

// ---- one pose

bool PoseTemplate::IsAllowed(const SceneObject& root, const SceneObject& target) const {
  const auto path = ObjectExtensions::GetPathFrom(&target, &root, false, true);
  if (!mask || !path || path->empty()) return true;
  const auto entry = mask->paths.find(*path);
  // Only an entry of false bars a part, and only at that exact path: barring "Hip/Leg" still lets
  // "Hip/Leg/Foot" through.
  return entry == mask->paths.end() || entry->second;
}

std::shared_ptr<Pose> PoseTemplate::CreateFromAnimation(const SceneObject& figure) const {
  SceneObject* copy = engine::InstantiateAsleep(figure, figure.Parent());  // nobody is to notice it
  // With normalizedTime set, a time of 1 in a clip of 4 is passed on as 0.25.
  clip->Sample(*copy, normalizedTime ? time / clip->length : time);
  auto pose = CreateFromInstant(*copy);
  // The pose holds plain values and nothing of the copy, so the copy can go.
  Destroy(copy);
  return pose;
}

std::shared_ptr<Pose> PoseTemplate::CreateFromInstant(const SceneObject& root) const {
  auto pose = std::make_shared<Pose>();
  pose->name = name;
  // Climbs to the root and stops early at an object that is switched off. The root's own state is
  // not asked, so a sleeping root still yields its parts.
  const auto isOn = [&root](const SceneObject* object) {
    while (object != &root && object->ActiveSelf()) object = object->Parent();
    return object == &root;
  };
  for (const Bodypart* part : root.GetAllInChildren<Bodypart>(true)) {
    const SceneObject& object = part->Owner();
    if (!isOn(&object) || !IsAllowed(root, object)) continue;
    pose->parts.push_back(
        {part->partName, object.LocalPosition(), object.LocalEuler(), object.LocalRotation()});
  }
  return pose;
}

// ---- all of them

std::shared_ptr<Pose> PoseHolder::GetPose(std::string_view name, bool allowManual) {
  if (allowManual) {
    for (const engine::Ref<ManualPose>& manual : manuals) {
      if (manual && manual->pose && manual->pose->name == name) return manual->pose;
    }
  }
  for (const auto& one : templates) {
    if (one->name == name) return GetPose(one);
  }
  return nullptr;
}

std::shared_ptr<Pose> PoseHolder::GetPose(const std::shared_ptr<PoseTemplate>& poseTemplate) {
  // A reference to the slot in the map, so the assignment below also stores the pose. The key is
  // the template's pointer: changing a template later does not renew its pose.
  std::shared_ptr<Pose>& pose = cachedPose_[poseTemplate];
  if (!pose) pose = poseTemplate->CreateFromAnimation(*dollTemplate);
  return pose;
}

void PoseHolder::PreSetupPoses() {
  // Fills the cache ahead, so that later requests need no copying and sampling.
  for (const auto& one : templates) GetPose(one);
}

}  // namespace ElbrinExtra::Doll
