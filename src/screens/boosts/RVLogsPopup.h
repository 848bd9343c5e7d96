#pragma once
#include <cstdint>

#include "ui/framework/popups/Popup.h"

class IntervalReward;
class RewardManager;

/// Offers a truck of logs for a video. Closed without an answer, the offer stays until its time is over.
class RVLogsPopup : public Corvane::Popup {
  DESCRIBED(RVLogsPopup, Corvane::Popup)

 public:
  std::int32_t Value = 0;  // logs

  void OnRVPressed();
  void OnNoThanksPressed();

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;

 private:
  void OnRewarded();

  engine::Ref<RewardManager> rewardManager_;
  engine::Ref<IntervalReward> reward_;
  bool isValid_ = false;  // no video was asked for
};
