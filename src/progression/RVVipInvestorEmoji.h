#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

class RVVipInvestorRunner;
namespace ElbrinExtra {
class TransformFollower;
}

/// What the investor thinks of the answer, in a bubble over him.
class RVVipInvestorEmoji : public engine::Component {
  DESCRIBED(RVVipInvestorEmoji, engine::Component)

 public:
  engine::Ref<engine::SceneObject> root, good, bad;

  /// Keeps the bubble over him; null where it hangs on him itself.
  ElbrinExtra::TransformFollower* Follower() const;
  void Refresh(const RVVipInvestorRunner& runner);
  void ToggleVisible(bool on);
  void ToggleEmotion(bool isGood);
};
