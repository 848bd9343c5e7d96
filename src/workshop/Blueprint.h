#pragma once
#include <span>
#include <string_view>

#include "engine/base/Color.h"
#include "model/idle/Upgradable.h"
#include "progression/RewardType.h"
#include "workshop/BlueprintInfo.h"

class BlueprintManager;
class ConstructionManager;
class ConstructionView;
class ICondition;
class ScriptableCondition;

/// A piece of a blueprint, and how many of it there are.
struct BlueprintPieceData : Corvane::IDataPersistent {
  explicit BlueprintPieceData(std::int32_t index = 0) : index(index) {}

  std::int32_t index;  // row by row, from the upper left
  std::int32_t count = 0;
  bool unlocked = false;  // there was one at some time

  bool IsUnlocked() const { return unlocked || count > 0; }
  std::string Key() const override { return "Piece_" + std::to_string(index); }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
};

/// A kind of building that the workshop can make once all its pieces are found. Further sets of pieces make
/// its orders pay more.
class Blueprint : public Corvane::Idle::Upgradable {
  DESCRIBED(Blueprint, Corvane::Idle::Upgradable)

 public:
  std::string analyticsName;
  engine::Ref<ScriptableCondition> availableCondition;
  bool isPreUnlocked = false;
  BlueprintInfo info;
  engine::Ref<ConstructionView> constructionVisual;  // the template of what is seen of it
  AssetSelector constructionVisualSelector;
  BlueprintReward rewards;
  std::vector<ConstructionPartConfig> parts;  // in the order in which they are built

  engine::Event<Blueprint&> OnAvailableChanged, OnUnlockChanged, OnPiecesChanged;

  BlueprintManager* BlueprintMng() const { return manager_; }
  ConstructionView* ConstructionVisual() const;
  bool IsAvailable() const;
  bool IsUnlocked() const { return isUnlocked_; }
  bool ManuallyAvailable() const { return manuallyAvailable_; }
  void SetManualAvailable(bool available);
  void SetUnlock(bool unlocked);
  void Unlock() { SetUnlock(true); }

  // ---- pieces. There is none of an index outside.
  using Pieces = std::pair<std::int32_t, std::int32_t>;  // an index, and how many of it
  const std::vector<BlueprintPieceData>& PieceDatas() const { return pieces_; }
  /// Null while there was never one.
  const BlueprintPieceData* GetPieceData(std::int32_t index) const;
  std::int32_t GetPieceCount(std::int32_t index) const;
  bool GetPieceUnlocked(std::int32_t index) const;
  bool HasAllPieces() const;
  /// `placement` tells where they come from.
  void CollectPieces(std::string_view placement, std::span<const Pieces> pairs);
  void CollectPiece(std::string_view placement, std::int32_t index, std::int32_t count);
  void CollectPieceSet(std::string_view placement);
  void AddPiece(std::int32_t index, std::int32_t amount);
  void SetPieceCount(std::int32_t index, std::int32_t count);
  void SetPieceUnlocked(std::int32_t index, bool unlocked);
  void ResetPieces();
  void ConsumePieces();

  // ---- to unlock it, then to raise its level
  BlueprintInfo::UpgradeCost GetCurrentUpgradeCosts() const;
  bool HasEnoughCurrency() const;
  void ConsumeCurrencies();
  bool CanUnlockOrUpgrade() const;
  /// Does not ask for pieces and currencies, nor takes any.
  void UnlockOrUpgrade();

  // ---- a construction
  double TotalDuration() const { return info.totalDuration; }  // seconds
  // With the supervisors of the workshop.
  double GetActualTotalCost(ResourceType resourceType) const;
  double GetActualTotalDuration() const;
  // By its level.
  double CashMultiplier() const { return info.cashMultiplies.GetValue(CurrentLevel(), 0); }
  double DiamondMultiplier() const { return info.diamondMultiplies.GetValue(CurrentLevel(), 0); }
  double ReputationMultiplier() const { return info.reputationMultiplies.GetValue(CurrentLevel(), 0); }
  /// Diamonds are drawn anew each time.
  double GetActualRewardValue(RewardType rewardType) const;

  engine::Color GetBGColor() const;
  engine::Color GetOverlayColor() const;

  std::string Key() const override { return "BluePrint_" + id; }
  void Wakeup(BlueprintManager* manager);
  void Begin() override;
  void Shutdown();
  void Prestige() override {}
  void BeforeRedata() override { Upgradable::Begin(); }
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

  // It costs no gold.
  SecuredDouble GetCost(int /*n*/) const override { return 0; }
  SecuredDouble GetBulkCost(int /*currentLevel*/, int /*levels*/) const override { return 0; }
  SecuredDouble GetEffectiveCost(int /*n*/) const override { return 0; }
  SecuredDouble GetEffectiveBulkCost(int /*levels*/) const override { return 0; }

 private:
  Corvane::Idle::World* World() const;
  const ConstructionManager* Workshop() const;
  bool IsPiece(std::int32_t index) const { return index >= 0 && index < info.PiecesCount(); }
  template <class F> void ModifyPiece(std::int32_t index, F&& modify);
  void Forget();
  void ShareDuration();
  double RewardValue(RewardType rewardType) const;
  engine::Color ColorOf(bool isOverlay) const;
  void TellAvailability() { Tell(OnAvailableChanged); }
  void OnConditionChanged(ICondition& /*condition*/) { TellAvailability(); }
  void Tell(engine::Event<Blueprint&>& event);

  BlueprintManager* manager_ = nullptr;  // an asset, which lives as long as this one
  bool isUnlocked_ = false, manuallyAvailable_ = false;
  std::vector<BlueprintPieceData> pieces_;
};
