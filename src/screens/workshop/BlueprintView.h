#pragma once
#include <optional>
#include <string>

#include "ui/framework/LifeCycleView.h"
#include "workshop/Blueprint.h"

class WorkshopPictures;

/// A blueprint: what its houses bring and take, how many of its pieces there are, and what its next level
/// costs.
class BlueprintView : public Corvane::LifeCycleView<Blueprint> {
  DESCRIBED(BlueprintView, Corvane::LifeCycleView<Blueprint>)

 public:
  engine::Ref<WorkshopPictures> pictures;

  // ---- what it is
  bool IsAvailable() const { return Data() && Data()->IsAvailable(); }
  bool IsUnlocked() const { return Data() && Data()->IsUnlocked(); }
  bool ShowNoti() const { return false; }
  std::optional<std::string> DisplayName() const {
    return Data() ? std::optional(Data()->DisplayName()) : std::nullopt;
  }
  engine::Sprite* Icon() const { return Data() ? Data()->Icon() : nullptr; }
  engine::Sprite* Plan() const;
  /// The house, once it can be built.
  engine::Sprite* Picture() const { return IsUnlocked() ? Icon() : Plan(); }
  enum class Card : std::int32_t { Unlocked, MissesPieces, CanBeHad };
  std::int32_t Look() const;  // a Card
  engine::Color BGColor() const;
  engine::Color OverlayColor() const;
  BlueprintRarity Rarity() const { return Data() ? Data()->info.rarity : BlueprintRarity::Common; }
  std::int32_t Stars() const { return Data() ? Data()->info.stars : 1; }

  // ---- its pieces
  std::int32_t PiecesCount() const { return Data() ? Data()->info.PiecesCount() : 1; }
  /// How many different ones there are.
  std::int32_t PiecesHeld() const;
  float PiecesRatio() const { return static_cast<float>(PiecesHeld()) / static_cast<float>(PiecesCount()); }
  bool HasAllPieces() const { return Data() && Data()->HasAllPieces(); }
  std::string PiecesText() const;  // "3 / 4 pieces"

  // ---- what a house takes
  double TotalCost_Timbrex() const { return TotalCost(ResourceType::Timbrex); }
  double TotalCost_Nail() const { return TotalCost(ResourceType::Nail); }
  double TotalCost_Paint() const { return TotalCost(ResourceType::Paint); }
  double TotalBuildTime() const { return Data() ? Data()->GetActualTotalDuration() : 1; }  // seconds

  // ---- what it brings
  double OrderRewardMult() const;
  double BlueprintDiamondMult() const { return Data() ? Data()->DiamondMultiplier() : 1; }
  double FinalDiamondMult() const { return BlueprintDiamondMult() * OrderRewardMult(); }
  std::optional<ElbrinExtra::RangeFloat> Diamond_Range() const;
  float Chance_Diamond() const { return Data() ? Data()->rewards.diamondChance : 0; }
  float Chance_FreeChest() const { return Data() ? Data()->rewards.freeChestChance : 0; }
  float Chance_PremiumChest() const { return Data() ? Data()->rewards.premiumChestChance : 0; }
  float Chance_BizChest() const { return Data() ? Data()->rewards.bizChestChance : 0; }
  SecuredDouble Reward_Cash() const { return Reward(RewardType::Cash); }
  double Reward_Reputation() const { return Reward(RewardType::Reputation); }
  double Reward_Diamond_Min() const;
  double Reward_Diamond_Max() const;
  std::string DiamondText() const;  // how many, and how likely they are: "2–5 (15 %)"
  std::int32_t Reward_FreeChest() const { return Chance_FreeChest() > 0; }
  std::int32_t Reward_PremiumChest() const { return Chance_PremiumChest() > 0; }
  std::int32_t Reward_BizChest() const { return Chance_BizChest() > 0; }

  // ---- its level
  std::int32_t Level() const { return Data() ? static_cast<std::int32_t>(Data()->CurrentLevel()) : 0; }
  bool MaxUpgraded() const { return Data() && Data()->MaxUpgraded(); }
  bool CanUnlockOrEvolve() const { return Data() && Data()->CanUnlockOrUpgrade(); }
  bool ShowEvolveButton() const { return IsUnlocked() && !MaxUpgraded(); }
  /// All its pieces are there: it can be unlocked, or raised, for the price.
  bool ShowPrice() const { return IsAvailable() && HasAllPieces() && !MaxUpgraded(); }
  bool MissesPieces() const { return IsAvailable() && !HasAllPieces() && !MaxUpgraded(); }
  std::string BuyText() const;
  // What its level adds to an order, and what the next one will: 0.2 for a fifth more.
  double CashIncrease() const { return Data() ? Data()->CashMultiplier() - 1 : 0; }
  double DiamondIncrease() const { return Data() ? Data()->DiamondMultiplier() - 1 : 0; }
  double ReputationIncrease() const { return Data() ? Data()->ReputationMultiplier() - 1 : 0; }
  double CashIncreaseNext() const { return Next(&BlueprintInfo::cashMultiplies); }
  double DiamondIncreaseNext() const { return Next(&BlueprintInfo::diamondMultiplies); }
  double ReputationIncreaseNext() const { return Next(&BlueprintInfo::reputationMultiplies); }
  /// Whether the next level brings more than this one.
  bool RaisesDiamond() const { return DiamondIncreaseNext() > DiamondIncrease(); }
  bool RaisesReputation() const { return ReputationIncreaseNext() > ReputationIncrease(); }
  double UpgradeCost_Reputation() const { return Data() ? Data()->GetCurrentUpgradeCosts().repu : 0; }
  double UpgradeCost_Bizpoint() const { return Data() ? Data()->GetCurrentUpgradeCosts().biz : 0; }
  /// Why it cannot be had yet.
  std::string GetRequirementText() const;
  /// The same, where more pieces come from, or what it costs.
  std::string MissingText() const;

  void ResetBlueprint(Blueprint* blueprint);
  void OnEvolvePressed();
  void OnPressed() {}
  /// Opens its popup.
  void ShowDetails();

  void OnDisable() override { TearDown(); }

 protected:
  void Listen(bool listen) override;

 private:
  ConstructionManager* Manager() const;
  double TotalCost(ResourceType resource) const { return Data() ? Data()->GetActualTotalCost(resource) : 0; }
  double Reward(RewardType type) const { return Data() ? Data()->GetActualRewardValue(type) : 0; }
  double Next(ElbrinExtra::Idle::StepNumber BlueprintInfo::*multiplies) const;
  void OnChanged(Blueprint& /*blueprint*/) { TriggerChanged(FlagAll); }
  void OnUpgraded(Corvane::Idle::Upgradable& /*blueprint*/) { TriggerChanged(FlagUpgrade); }
  void OnWorldChanged(Corvane::Idle::World& world, std::int32_t what);
};
