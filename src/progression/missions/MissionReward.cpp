#include "progression/missions/MissionReward.h"

#include "engine/reflect/Describe.h"
#include "workshop/Blueprint.h"

DESCRIBE(MissionReward) {
  type.Field<&MissionReward::type>("type");
  type.Field<&MissionReward::currency>("currency");
  type.Field<&MissionReward::currencyAmount>("currencyAmount");
  type.Field<&MissionReward::timeTravelSeconds>("timeTravelSeconds");
  type.Field<&MissionReward::chestType>("chestType");
  type.Field<&MissionReward::blueprint>("blueprint");
  type.Field<&MissionReward::blueprintPieceCount>("blueprintPieceCount");
}

namespace {

using Corvane::Idle::Currency;

std::optional<RewardType> OfMoney(Currency currency) {
  switch (currency) {
    case Currency::Gold:
      return RewardType::Cash;
    case Currency::Diamond:
      return RewardType::Diamond;
    case Currency::BizPoint:
      return RewardType::BizPoint;
    default:
      return {};
  }
}

std::optional<RewardType> OfChest(Chest::Types chest) {
  switch (chest) {
    case Chest::Types::Free:
      return RewardType::FreeChest;
    case Chest::Types::Golden:
      return RewardType::PremiumChest;
    case Chest::Types::Biz:
      return RewardType::BizChest;
    case Chest::Types::MissionFree:
      return RewardType::MissionFreeChest;
    case Chest::Types::MissionGolden:
      return RewardType::MissionPremiumChest;
    default:
      return {};
  }
}

}  // namespace

std::optional<RewardType> MissionReward::GetGenericRewardType() const {
  switch (type) {
    case MissionRewardType::Currency:
      return OfMoney(currency);
    case MissionRewardType::Chest:
      return OfChest(chestType);
    case MissionRewardType::TimeTravel:
      return RewardType::Cash;
    case MissionRewardType::Blueprint:
      return RewardType::Blueprint;
    case MissionRewardType::BlueprintPiece:
      return RewardType::BlueprintPiece;
  }
  return {};
}
