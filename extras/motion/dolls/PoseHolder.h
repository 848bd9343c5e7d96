#pragma once
#include <map>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/SceneObject.h"
#include "motion/dolls/Pose.h"

namespace ElbrinExtra::Doll {

/// Which parts take part, by their paths below the figure. Those that it does not name do, and so does the
/// figure itself.
class AvatarMask : public engine::Asset {
  DESCRIBED(AvatarMask, engine::Asset)
 public:
  std::map<std::string, bool> paths;
};

/// A moment of a clip that makes a pose.
struct PoseTemplate {
  DESCRIBED(PoseTemplate)
  std::string name;
  engine::Ref<engine::AnimationClip> clip;
  engine::Ref<AvatarMask> mask;
  float time = 0;
  bool normalizedTime = false;  // the time is divided by the length of the clip

  /// As a copy of the figure holds itself at that moment.
  std::shared_ptr<Pose> CreateFromAnimation(const engine::SceneObject& figure) const;
  /// As the figure holds itself now. Parts that are switched off do not count.
  std::shared_ptr<Pose> CreateFromInstant(const engine::SceneObject& root) const;
  bool IsAllowed(const engine::SceneObject& root, const engine::SceneObject& target) const;
};

/// All poses of one kind of figure. Those of clips are made once, when they are first asked for.
class PoseHolder : public engine::Asset {
  DESCRIBED(PoseHolder, engine::Asset)
 public:
  engine::Ref<engine::SceneObject> dollTemplate;
  std::vector<std::shared_ptr<PoseTemplate>> templates;
  std::vector<engine::Ref<ManualPose>> manuals;

  /// Null for an unknown name. One written by hand comes before one of a clip.
  std::shared_ptr<Pose> GetPose(std::string_view name, bool allowManual);
  std::shared_ptr<Pose> GetPose(const std::shared_ptr<PoseTemplate>& poseTemplate);
  void PreSetupPoses();

 private:
  std::map<std::shared_ptr<PoseTemplate>, std::shared_ptr<Pose>> cachedPose_;
};

}  // namespace ElbrinExtra::Doll
