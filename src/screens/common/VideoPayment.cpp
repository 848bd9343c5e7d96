#include "screens/common/VideoPayment.h"

void VideoPayment::Ask(engine::Object* owner, Mediation::RewardType type,
                       const std::function<void()>& onRewarded, const std::function<void()>& onEnded) {
  if (isRunning_) return;
  isRunning_ = true;
  const auto end = [this, onEnded] {
    isRunning_ = false;
    if (onEnded) onEnded();
  };
  const auto reward = [end, onRewarded] {
    end();
    onRewarded();
  };
  Mediation::ShowRewardedVideoIfAvailable(type, {owner, reward}, {owner, end}, {owner, end});
}
