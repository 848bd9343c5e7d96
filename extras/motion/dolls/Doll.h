#pragma once
#include "motion/dolls/Bodypart.h"
#include "motion/dolls/PoseHolder.h"

namespace ElbrinExtra::Doll {

/// A figure of bodies that hang together. It takes a pose at once, slowly, or by the strength of its joints
/// while physics pulls at it.
class Doll : public engine::Component {
  DESCRIBED(Doll, engine::Component)
 public:
  using CustomJointDrive = Bodypart::CustomJointDrive;

  engine::Ref<Bodypart> hip;
  std::vector<engine::Ref<Bodypart>> bodyparts;
  engine::Ref<PoseHolder> poseHolder;
  CustomJointDrive defaultDrive{100, 5, 9999};  // that follows a pose
  CustomJointDrive loosenDrive{0.25f, 0.25f, 9999};
  std::shared_ptr<Pose> followingPose;

  void FindBodyparts();
  /// The parts weigh together what they did, but each as much as in a person.
  void DistributeMass();
  void CorrectMassScales();

  void Loosen();
  void Solidify(bool b);
  void AddForce(glm::vec3 force, engine::ForceMode mode, std::optional<glm::vec3> position = {});
  void SetVelocity(glm::vec3 velocity);
  void ClearVelocity();

  // Null for an unknown name. Only what is followed may be a pose written by hand.
  std::shared_ptr<Pose> GetPose(std::string_view name, bool allowManual) const;
  std::shared_ptr<Pose> SetToPose(std::string_view name);
  std::shared_ptr<Pose> TweenToPose(std::string_view name, float duration);
  std::shared_ptr<Pose> FollowPose(std::string_view name, const std::optional<CustomJointDrive>& drive = {});
  /// The same pose is followed anew when it is next asked for.
  void ClearFollowingPose() { followingPose = nullptr; }

 private:
  /// Calls with each part that the pose tells of.
  template <class F> void ForEachPart(const Pose& pose, F&& call) const;
};

}  // namespace ElbrinExtra::Doll
