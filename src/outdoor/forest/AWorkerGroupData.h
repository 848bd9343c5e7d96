#pragma once
#include "app/assets/AssetSelector.h"
#include "model/idle/AUpgradedManager.h"
#include "model/values/SecuredDouble.h"
#include "ui/framework/sheets/ISheetData.h"

class AWorkerParameters;
namespace Corvane::Idle {
class IParameter;
}
namespace engine {
class Sprite;
class SpriteSet;
}  // namespace engine

/// People of one trade who work in a world's forests: how many are hired, and how well they do it.
class AWorkerGroupData : public AUpgradedManager, public Corvane::ISheetDataProvider {
  DESCRIBED(AWorkerGroupData, AUpgradedManager, Corvane::ISheetDataProvider)

 public:
  std::string displayName;                                  // a key of the localized texts
  engine::Ref<Corvane::Idle::Upgradable> hireCountUpgrade;  // its value is their number
  engine::Ref<engine::SpriteSet> iconAsset;
  AssetSelector iconAssetSelector;
  AssetSelector avatarPrefabSelector;  // one of them, as the scene shows him
  float moveSpeedBase = 5;             // how fast they walk, in units per second

  /// Their number may be another.
  engine::Event<AWorkerGroupData*> OnHireCountChanged;

  std::string DisplayName() const;
  virtual std::string ProductName() const = 0;
  engine::SpriteSet* IconAsset() const;
  const engine::Sprite* IconSprite() const;  // null without any
  const AssetSelector& AvatarPrefabSelector() const { return avatarPrefabSelector; }

  int MaxHireCount() const;
  int HiredCount() const;
  SecuredDouble HireCost() const;  // of the next level; 0 when there is none
  /// One level more, if there can be one. It takes no money.
  void Hire();

  virtual AWorkerParameters* Parameters() const = 0;
  Corvane::Idle::IParameter* IncomeParameter() const;
  virtual Corvane::Idle::IParameter* ProductivityParameter() const;
  Corvane::Idle::IParameter* MoveSpeedParameter() const;
  virtual Corvane::Idle::Upgradable* MainUpgrade() const = 0;
  Corvane::Idle::Upgradable* HireCountUpgrade() const { return hireCountUpgrade.Get(); }
  std::vector<Corvane::Idle::Upgradable*> Upgradables() const override;
  Corvane::Idle::Parameters* ParameterSet() const override;
  /// None: the sheet of all people of the forests shows them.
  std::shared_ptr<Corvane::ISheetData> SheetData() override { return nullptr; }

  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void AfterRedata() override;
  void Shutdown() override;
  void Check(const engine::ContentCheck& check) const override;

 protected:
  /// Makes the nodes. Those derived from it then fill in their own numbers.
  virtual void SetupParameters();

 private:
  void OnHireUpgradeChanged(Corvane::Idle::Upgradable& upgradable);
};
