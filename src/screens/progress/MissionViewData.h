#pragma once
#include <memory>
#include <string>

#include "engine/object/Object.h"
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"
#include "progression/RewardType.h"

class AMission;
class MissionReward;
namespace engine {
class Sprite;
class SpriteSet;
}  // namespace engine

/// A mission as its row shows it.
class MissionViewData : public engine::Object {
  DESCRIBED(MissionViewData, engine::Object)

 public:
  explicit MissionViewData(std::shared_ptr<AMission> mission) : mission_(std::move(mission)) {}
  const std::shared_ptr<AMission>& Mission() const { return mission_; }

  // ---- what is asked for
  std::string Description() const;
  std::string ShortDescription() const { return Description(); }
  engine::Sprite* Icon() const;
  engine::SpriteSet* TextSpriteAsset() const;
  std::string ProgressText() const;
  std::string Steps() const;  // "6 / 15", and never more than is asked for
  float ProgressRatio() const;

  // ---- what it pays
  ::RewardType RewardType() const;
  engine::Sprite* RewardIcon() const;
  engine::SpriteSet* CurrencyAsset() const;
  /// Also of rewards that are no money: those say in RewardLabel what they are.
  SecuredDouble RewardAmount() const;
  std::string GetRewardDisplayText() const;
  engine::SpriteSet* GetRewardSpriteAsset() const;
  /// The sum that a claim pays now; empty when it pays no money.
  std::string RewardSum() const;
  /// That sum, or what else it is.
  std::string RewardLabel() const;

  // ---- what can be done about it
  bool CanClaim() const;
  bool ReceivedRVExtra() const;
  bool CanReceiveRVExtra() const { return CanClaim() && !ReceivedRVExtra(); }
  bool Adfree() const;

 private:
  const MissionReward* Reward() const;

  std::shared_ptr<AMission> mission_;
};
