#pragma once
#include "app/life/Currency.h"
#include "model/values/SecuredDouble.h"
#include "progression/Chest.h"
#include "progression/RewardType.h"

class Blueprint;

/// What a mission pays.
class MissionReward : public engine::Object {
  DESCRIBED(MissionReward, engine::Object)

 public:
  enum class MissionRewardType : std::int32_t {
    Currency = 0,
    Chest = 1,
    TimeTravel = 2,
    Blueprint = 10,
    BlueprintPiece = 11
  };
  friend DESCRIBED_ENUM(MissionRewardType, Currency, Chest, TimeTravel, Blueprint, BlueprintPiece);

  MissionRewardType type = MissionRewardType::Currency;
  Corvane::Idle::Currency currency = Corvane::Idle::Currency::Gold;
  SecuredDouble currencyAmount = 10;
  double timeTravelSeconds = 0;  // of income
  Chest::Types chestType = Chest::Types::Free;
  engine::Ref<::Blueprint> blueprint;  // all pieces of it, once
  std::int32_t blueprintPieceCount = 2;

  /// None for what has no picture of its own.
  std::optional<RewardType> GetGenericRewardType() const;
};
