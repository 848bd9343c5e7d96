#include "screens/rewards/VIPInvestorPopup.h"

#include "app/world/LifecycleHelper.h"
#include "app/world/World.h"
#include "app/world/WorldStatistics.h"
#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "progression/RewardManager.h"
#include "screens/common/CommonUI.h"
#include "services/ads/Mediation.h"
#include "ui/framework/T.h"

DESCRIBE(VIPInvestorPopup) {
  type.Field<&VIPInvestorPopup::Value>("Value").Runtime();
  type.Property<&VIPInvestorPopup::WorthText>("WorthText");
  type.Method<&VIPInvestorPopup::OnRVPressed>("OnRVPressed");
  type.Method<&VIPInvestorPopup::OnNoThanksPressed>("OnNoThanksPressed");
}

std::string VIPInvestorPopup::WorthText() const {
  constexpr double kMinute = 60;
  return T::Say("Game/As the yard earns in X minutes", engine::RoundToInt(seconds_ / kMinute));
}

void VIPInvestorPopup::Setup() {
  const auto* world = World();
  reward_ = world->RewardManager()->VIPInvestor();
  seconds_ = double{reward_->Value()};
  Value = world->Statistics()->GetVIPInvestorBaseIncome() * seconds_;
  isValid_ = true;
  TriggerChangeAll();
}

void VIPInvestorPopup::OnRVPressed() {
  if (!isValid_ || !Mediation::IsRewardedAvailable()) return;
  isValid_ = false;
  const auto dismissed = [this] {
    if (reward_) Refuse();
  };
  Mediation::ShowRewardedVideo(Mediation::RewardType::VipInvestor, {this, [this] { OnRewarded(); }},
                               {this, dismissed});
}

/// It may come after the video was closed, when the offer is gone.
void VIPInvestorPopup::OnRewarded() {
  constexpr int kCoins = 20;
  constexpr float kBurst = 250;
  World()->AddGold(Value);
  if (CommonUI* ui = CommonUI::Current()) {
    ui->SpawnFlyingCash(Value, kCoins, Owner().Position(), kBurst, false, true);
  }
  if (IntervalReward* reward = std::exchange(reward_, {}).Get()) reward->Consume();
  LifecycleHelper::RequestSave(SaveRequestSource::ReceivePowerup);
  Dismiss(true, 0.2f);
}

void VIPInvestorPopup::Refuse() {
  if (IntervalReward* reward = std::exchange(reward_, {}).Get()) reward->Reject();
  Dismiss(true);
}
void VIPInvestorPopup::OnNoThanksPressed() { Refuse(); }
