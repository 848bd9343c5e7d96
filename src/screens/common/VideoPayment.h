#pragma once
#include <functional>

#include "services/ads/Mediation.h"

/// Pays for something with a video, one at a time.
class VideoPayment {
 public:
  bool IsRunning() const { return isRunning_; }
  /// In a world without advertisements the reward comes at once. `onEnded` comes before it, and also when the
  /// video is broken off or there is none. Both are silent once `owner` is dead.
  void Ask(engine::Object* owner, Mediation::RewardType type, const std::function<void()>& onRewarded,
           const std::function<void()>& onEnded = {});

 private:
  bool isRunning_ = false;
};
