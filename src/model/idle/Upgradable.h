#pragma once
#include <memory>
#include <string>

#include "app/assets/AssetSelector.h"
#include "app/life/Currency.h"
#include "app/life/LifeCycle.h"
#include "model/idle/AbstractFormula.h"
#include "model/idle/MicroBoosts.h"
#include "model/idle/UpgradableParameters.h"
#include "model/idle/UpgradeConstraint.h"
#include "model/values/SecuredInt.h"
#include "services/persistence/IDataPersistent.h"
#include "ui/framework/IValueTrigger.h"

namespace engine {
class Sprite;
}

namespace Corvane::Idle {

class UpgradableManager;

/// An improvement that is bought level by level. It prices the next level and says what the present one is
/// worth; whoever sells it takes the money, then calls Upgrade. Its owner wakes it, loads it, begins it.
class Upgradable : public engine::Asset,
                   public IParameterContainer,
                   public IDataPersistent,
                   public IValueTrigger,
                   public IRedata {
  DESCRIBED(Upgradable, engine::Asset, IParameterContainer, IValueTrigger)

 public:
  engine::Ref<UpgradableParameters> parameters;
  engine::Ref<engine::Sprite> icon;
  AssetSelector iconSelector;
  std::string displayName;  // a key of the localized texts
  std::string valueText;    // the same for its worth, "{0} s"; none for a plain number
  std::string id;
  bool hidden = false;
  Idle::Currency currency = Idle::Currency::Gold;
  SecuredInt startLevel = 1, maxLevel = 100;
  engine::Ref<AbstractFormula> costFormula, valueFormula;
  std::shared_ptr<Idle::UpgradeConstraint> upgradeConstraint = engine::Make<Idle::UpgradeConstraint>();
  std::shared_ptr<Idle::MicroBoosts> microBoosts = engine::Make<Idle::MicroBoosts>();

  engine::Event<Upgradable&> OnUpgraded;  // after every change of the level
  engine::Event<Upgradable&> OnChanged;   // also when only the price has changed
  engine::Event<Upgradable&> ConstraintChanged;

  // What is authored, for those who only read it.
  const std::string& ID() const { return id; }
  bool Hidden() const { return hidden; }
  Idle::Currency Currency() const { return currency; }
  SecuredInt StartLevel() const { return startLevel; }
  SecuredInt MaxLevel() const { return maxLevel; }
  Idle::UpgradeConstraint& UpgradeConstraint() const { return *upgradeConstraint; }
  Idle::MicroBoosts& MicroBoosts() const { return *microBoosts; }
  UpgradableParameters* Parameters() const { return parameters.Get(); }  // or null

  std::string Key() const override { return id; }
  SecuredInt CurrentLevel() const { return currentLevel_; }
  UpgradableManager* Manager() const { return manager_; }
  void SetManager(UpgradableManager* manager) { manager_ = manager; }
  IParameter& CostReduceParameter() const { return *costReduceParameter_; }

  virtual std::string DisplayName() const;
  virtual engine::Sprite* Icon() const;
  virtual const AbstractFormula& CostFormula() const { return *costFormula; }
  virtual const AbstractFormula& ValueFormula() const { return *valueFormula; }

  SecuredDouble Price() const;  // of the next level; 0 when there is none
  SecuredDouble Value() const { return GetValue(currentLevel_); }
  SecuredDouble MaxValue() const { return GetValue(maxLevel); }
  SecuredDouble FinalValue() const;
  SecuredDouble FinalValueNoRV() const;
  /// What a level more would make of the final value.
  SecuredDouble NextFinalValue() const;
  /// For players, with its unit.
  std::string ValueText(SecuredDouble value) const;
  bool MaxUpgraded() const { return currentLevel_ >= maxLevel; }
  float LevelProgress() const;
  Idle::UpgradeConstraint::Constraint* NextConstraint() const;
  MicroBoost* NextMicroBoost() const { return microBoosts->NextBoost(); }
  MicroBoost* LastMicroBoost() const { return microBoosts->LastBoost(); }
  int EvolvedIndex() const { return microBoosts->EvolvedIndex(); }
  int EvolvedLevel() const;
  int EvolvedDisplayLevel() const;

  virtual SecuredDouble GetCost(int n) const;
  virtual SecuredDouble GetValue(int n) const;
  SecuredDouble GetBulkCost(int levels) const { return GetBulkCost(currentLevel_, levels); }
  virtual SecuredDouble GetBulkCost(int currentLevel, int levels) const;
  virtual SecuredDouble GetEffectiveCost(int n) const;
  virtual SecuredDouble GetEffectiveBulkCost(int levels) const;

  /// Whether the money is enough; it does not look at constraints.
  virtual bool CanUpgrade(SecuredDouble money) const;
  /// One level more. Returns its price, or 0 when nothing came of it.
  virtual SecuredDouble Upgrade();
  /// Up to so many levels more, whatever they wait for. Returns what they would have cost.
  SecuredDouble BulkUpgrades(int levels);
  virtual void ResetLevel();
  virtual void Prestige() { ResetLevel(); }

  virtual void Wakeup();
  virtual void Begin();
  virtual void TearDown();

  void BeforeRedata() override {}
  void RedataReset() override { ResetLevel(); }
  void AfterRedata() override;
  void SavePersistentData(PersistentData& data) override;
  void LoadPersistentData(PersistentData& data) override;

  std::vector<std::string> Keys() const override;
  IParameter* Get(std::string_view key) const override;

  /// What conditions can wait for.
  enum Category { kLevel, kValue, kGeneration };
  std::vector<std::string> CategoryNames() const override { return {"Level", "Value", "Generation"}; }
  double GetCategoryValue(int category) const override;
  std::string GetDescription(int category, double value) const override;
  std::pair<bool, std::string> Validate(int category, double value) const override;

 protected:
  virtual void UpgradeInternal(int levels);
  virtual void InvokeLevelChanged();
  virtual void InvokeOnChanged() { OnChanged(*this); }
  /// Gives level and value to the graph.
  virtual void BindParameter();
  void SetCurrentLevel(int level) { currentLevel_ = level; }

 private:
  void OnCostReduced(IParameter& parameter);
  void OnConstraintChanged() { ConstraintChanged(*this); }
  void OnBoostActivated(MicroBoost& boost);

  std::shared_ptr<IParameter> costReduceParameter_ = engine::Make<Parameter>("Default Cost Reducer");
  UpgradableManager* manager_ = nullptr;  // an asset, which lives as long as this one
  SecuredInt currentLevel_ = 0;
};

class CommonUpgradable : public Upgradable {
  DESCRIBED(CommonUpgradable, Upgradable)
};

}  // namespace Corvane::Idle
