#pragma once
#include <memory>

#include "app/assets/AssetSelector.h"
#include "app/life/Currency.h"
#include "factory/logistics/ATreeSpecies.h"
#include "model/idle/IParameterContainer.h"
#include "ui/framework/IValueTrigger.h"

class ForestGroupData;
class ICondition;
class IPackageData;
class ScriptableCondition;
class Tree;
namespace engine {
class Sprite;
}

/// What trees of one kind are worth, how they grow, and when they can be planted.
class TreeSpecies : public ATreeSpecies, public Corvane::Idle::IParameterContainer, public IValueTrigger {
  DESCRIBED(TreeSpecies, ATreeSpecies, Corvane::Idle::IParameterContainer, IValueTrigger)

 public:
  std::string displayName;  // a key of the localized texts
  engine::Ref<engine::Sprite> icon;
  AssetSelector iconSelector;
  SecuredDouble unlockCost;
  Corvane::Idle::Currency currency = Corvane::Idle::Currency::Gold;
  SecuredDouble chopGold;  // for each tree, before the choppers multiply it
  SecuredDouble hp;
  engine::Ref<Tree> treePrefab;
  engine::Ref<Corvane::Idle::Upgradable> growDurationUpgrade;  // in seconds
  engine::Ref<Corvane::Idle::Upgradable> logValueUpgrade;
  engine::Ref<ScriptableCondition> unlockCondition;

  const std::string& GUID() const { return guid; }
  std::string DisplayName() const;
  engine::Sprite* Icon() const;
  SecuredDouble UnlockCost() const { return unlockCost; }
  Corvane::Idle::Currency Currency() const { return currency; }
  SecuredDouble ChopGold() const { return chopGold; }
  SecuredDouble HP() const { return hp; }
  SecuredDouble GrowDuration() const;  // 0: grown at once
  std::string GrowText() const;        // "7 s"
  SecuredDouble LogValue() const override;
  ScriptableCondition* UnlockCondition() const { return unlockCondition.Get(); }
  bool IsUnlocked() const;
  /// Only a later factory unlocks it.
  bool NeedsFactory() const;
  /// What the player has to do for it, in his language; empty once it is unlocked.
  std::string Requirement() const;
  /// What felling one brings now.
  SecuredDouble GoldPerTree() const;
  /// With what the machines earn by its log.
  SecuredDouble GoldInAll() const;
  std::string GoldText() const;  // "+120 a log"
  /// Of its world.
  ::ForestGroupData* ForestGroupData() const { return forestGroupData_.Get(); }

  /// A log of it.
  std::shared_ptr<IPackageData> CreatePackageData() const;

  // Made anew each time it wakes.
  Corvane::Idle::IParameter* HpParameter() const { return hpParameter_.get(); }
  Corvane::Idle::IParameter* ChopGoldParameter() const { return chopGoldParameter_.get(); }
  std::vector<std::string> Keys() const override;
  Corvane::Idle::IParameter* Get(std::string_view key) const override;

  std::vector<Corvane::Idle::Upgradable*> Upgradables() const override;
  Corvane::Idle::Parameters* ParameterSet() const override { return nullptr; }
  std::string Key() const override { return "TreeSpecies_" + guid; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Shutdown() override;
  void Check(const engine::ContentCheck& check) const override;

  // What conditions can wait for.
  std::vector<std::string> CategoryNames() const override { return {"Unlocked"}; }
  double GetCategoryValue(int /*category*/) const override { return IsUnlocked(); }
  std::string GetDescription(int category, double value) const override;

 private:
  void TriggerChanged_Unlocked(ICondition& condition);

  engine::Ref<::ForestGroupData> forestGroupData_;
  std::shared_ptr<Corvane::Idle::IParameter> hpParameter_, chopGoldParameter_;
};
