#include "screens/progress/MissionViewData.h"

#include <algorithm>

#include "app/world/GameConfig.h"
#include "app/world/World.h"
#include "engine/canvas/SpriteSet.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "progression/missions/AMission.h"
#include "services/ads/Mediation.h"
#include "workshop/Blueprint.h"

using Corvane::Idle::Currency;
using Kind = MissionReward::MissionRewardType;

DESCRIBE(MissionViewData) {
  using Self = MissionViewData;
  type.Property<&Self::Mission>("Mission");
  type.Property<&Self::Description>("Description");
  type.Property<&Self::ShortDescription>("ShortDescription");
  type.Property<&Self::Icon>("Icon");
  type.Property<&Self::TextSpriteAsset>("TextSpriteAsset");
  type.Property<&Self::ProgressText>("ProgressText");
  type.Property<&Self::Steps>("Steps");
  type.Property<&Self::ProgressRatio>("ProgressRatio");
  type.Property<&Self::RewardType>("RewardType");
  type.Property<&Self::RewardIcon>("RewardIcon");
  type.Property<&Self::CurrencyAsset>("CurrencyAsset");
  type.Property<&Self::RewardAmount>("RewardAmount");
  type.Property<&Self::RewardSum>("RewardSum");
  type.Property<&Self::RewardLabel>("RewardLabel");
  type.Property<&Self::CanClaim>("CanClaim");
  type.Property<&Self::ReceivedRVExtra>("ReceivedRVExtra");
  type.Property<&Self::CanReceiveRVExtra>("CanReceiveRVExtra");
  type.Property<&Self::Adfree>("Adfree");
  type.Method<&Self::GetRewardDisplayText>("GetRewardDisplayText");
  type.Method<&Self::GetRewardSpriteAsset>("GetRewardSpriteAsset");
}

const MissionReward* MissionViewData::Reward() const { return mission_ ? &mission_->Reward() : nullptr; }

// ---- what is asked for

std::string MissionViewData::Description() const { return mission_ ? mission_->Description() : ""; }
engine::Sprite* MissionViewData::Icon() const { return mission_ ? mission_->Plan()->icon.Get() : nullptr; }
engine::SpriteSet* MissionViewData::TextSpriteAsset() const {
  return mission_ ? mission_->Plan()->TextSpriteAsset() : nullptr;
}
std::string MissionViewData::ProgressText() const { return mission_ ? mission_->CombinedValueString() : ""; }
std::string MissionViewData::Steps() const {
  if (!mission_) return {};
  const SecuredDouble goal = mission_->TargetValue();
  return engine::Format("{0:0.#} / {1:0.#}", std::min(mission_->CurrentValue(), goal), goal);
}
float MissionViewData::ProgressRatio() const { return mission_ ? mission_->CompleteRatio() : 0; }

// ---- what it pays

::RewardType MissionViewData::RewardType() const {
  const MissionReward* reward = Reward();
  return reward ? reward->GetGenericRewardType().value_or(::RewardType{}) : ::RewardType::Cash;
}
engine::Sprite* MissionViewData::RewardIcon() const {
  const auto* info = GameConfig::Instance().GetRewardInfo(RewardType());
  return info ? info->Icon() : nullptr;
}
engine::SpriteSet* MissionViewData::CurrencyAsset() const {
  const auto* info = GameConfig::Instance().GetCurrencyInfo(Reward() ? Reward()->currency : Currency::Gold);
  return info ? info->TmpSprite() : nullptr;
}
SecuredDouble MissionViewData::RewardAmount() const {
  return Reward() ? Reward()->currencyAmount : SecuredDouble(0);
}

std::string MissionViewData::GetRewardDisplayText() const {
  const MissionReward* reward = Reward();
  if (reward && reward->type == Kind::Blueprint) {
    return "<sprite=0> " + (reward->blueprint ? reward->blueprint->DisplayName() : "");
  }
  return engine::Format("<sprite=0> {0:0.#}", RewardAmount());
}
engine::SpriteSet* MissionViewData::GetRewardSpriteAsset() const {
  if (!Reward() || Reward()->type != Kind::Blueprint) return CurrencyAsset();
  const auto* info = GameConfig::Instance().GetRewardInfo(::RewardType::Blueprint);
  return info ? info->TmpSprite() : nullptr;
}

std::string MissionViewData::RewardSum() const {
  const MissionReward* reward = Reward();
  if (!reward) return {};
  if (reward->type == Kind::Currency) return reward->currencyAmount.ToString();
  if (reward->type != Kind::TimeTravel || !mission_->World()) return {};
  return mission_->World()->GetTimeTravelValue(reward->timeTravelSeconds).ToString();
}
std::string MissionViewData::RewardLabel() const {
  if (Reward() && Reward()->blueprint) return Reward()->blueprint->DisplayName();
  const std::string sum = RewardSum();
  const auto* info = sum.empty() ? GameConfig::Instance().GetRewardInfo(RewardType()) : nullptr;
  return info ? info->DisplayName() : sum;
}

// ---- what can be done about it

bool MissionViewData::CanClaim() const {
  return mission_ && mission_->IsCompleted() && !mission_->IsClaimed();
}
bool MissionViewData::ReceivedRVExtra() const { return mission_ && mission_->ReceivedRVExtra(); }
bool MissionViewData::Adfree() const { return Mediation::AdFree(); }
