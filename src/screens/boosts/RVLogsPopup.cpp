/*
 * Offers logs for a rewarded video and books them once the reward is granted. OnBeginShow fetches
 * the offer and must run first, as the button handlers use the references it sets. A refusal
 * rejects the offer and closes the popup without adding anything.
 */
#include "screens/boosts/RVLogsPopup.h"

#include "app/world/LifecycleHelper.h"
#include "app/world/World.h"
#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "progression/RewardManager.h"
#include "services/ads/Mediation.h"

DESCRIBE(RVLogsPopup) {
  type.Field<&RVLogsPopup::Value>("Value").Runtime();
  type.Method<&RVLogsPopup::OnRVPressed>("OnRVPressed");
  type.Method<&RVLogsPopup::OnNoThanksPressed>("OnNoThanksPressed");
}

void RVLogsPopup::OnBeginShow(const engine::Value& /*data*/, bool /*animated*/) {
  const auto& world = *World();
  rewardManager_ = world.RewardManager();
  reward_ = rewardManager_->RVLogs();
  // Taken once on opening, so OnRewarded does not read the offer's value again.
  Value = engine::ToInt(double{reward_->ValueSolid});
  isValid_ = true;
  TriggerChangeAll();
}

void RVLogsPopup::OnRVPressed() {
  if (!isValid_ || !Mediation::IsRewardedAvailable()) return;
  // Cleared before the video is asked for, so a second press does nothing until the popup is shown
  // anew.
  isValid_ = false;
  Mediation::ShowRewardedVideo(Mediation::RewardType::MoreLogs, {this, [this] { OnRewarded(); }},
                               {this, [this] { Dismiss(true); }});
}

void RVLogsPopup::OnRewarded() {
  auto& owed = rewardManager_->RemainingRVLogs;
  // Adds to what is still owed: 30 left and an offer of 50 make 80.
  owed.SetValue(owed + Value);
  reward_->Consume();
  // Requested after both changes, so that the logs and the used offer are saved together.
  LifecycleHelper::RequestSave(SaveRequestSource::ReceivePowerup);
  Dismiss(true);
}

void RVLogsPopup::OnNoThanksPressed() {
  reward_->Reject();
  OnCloseButtonClicked();
}
