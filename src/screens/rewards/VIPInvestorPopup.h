#pragma once
#include "model/values/SecuredDouble.h"
#include "ui/framework/popups/Popup.h"

class IntervalReward;

/// The investor's offer: gold for a video. Closed without an answer, it waits with him.
class VIPInvestorPopup : public Corvane::Popup {
  DESCRIBED(VIPInvestorPopup, Corvane::Popup)

 public:
  SecuredDouble Value;
  std::string WorthText() const;  // "As much as 12 minutes of full work ..."

  void Setup();
  void OnRVPressed();
  void OnNoThanksPressed();

 protected:
  void OnBeginShow(const engine::Value& /*data*/, bool /*animated*/) override { Setup(); }

 private:
  void OnRewarded();
  void Refuse();

  engine::Ref<IntervalReward> reward_;  // until there is an answer
  double seconds_ = 0;                  // of income
  bool isValid_ = false;                // no video was asked for
};
