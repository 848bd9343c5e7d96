#pragma once
#include "model/values/SecuredDouble.h"
#include "ui/framework/popups/Popup.h"

class RewardManager;
namespace Corvane::Idle {
class PowerUp;
}

/// Offers a boost for a video. The view of the boost on its object shows the video, and how long it runs.
class ABoostPopup : public Corvane::Popup {
  DESCRIBED(ABoostPopup, Corvane::Popup)

 public:
  /// Of the yard at full work, in gold a minute: without the boost, and with it. Others that run count.
  SecuredDouble Income() const;
  SecuredDouble BoostedIncome() const;

 protected:
  void OnBeginShow(const engine::Value& /*data*/, bool /*animated*/) override { TriggerChangeAll(); }
  /// Tells those who offer a sale that it was refused. Other boosts have no such event.
  void DenySale() const;

 private:
  Corvane::Idle::PowerUp* Boost() const;
};

class X2GoldPopup : public ABoostPopup {
  DESCRIBED(X2GoldPopup, ABoostPopup)

 public:
  ::RewardManager* RewardManager() const;
};

class X2SpeedPopup : public ABoostPopup {
  DESCRIBED(X2SpeedPopup, ABoostPopup)

 public:
  void Deny() { DenySale(); }
};

class FlashSalesPopup : public ABoostPopup {
  DESCRIBED(FlashSalesPopup, ABoostPopup)

 public:
  std::string PackingText() const;  // "×3": how fast goods are packed in a sale
  void Deny() { DenySale(); }
};
