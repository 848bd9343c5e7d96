#include "model/idle/Upgradable.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "model/idle/UpgradableManager.h"
#include "services/persistence/PersistentData.h"
#include "ui/framework/T.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Idle {

DESCRIBE(Upgradable) {
  type.Field<&Upgradable::parameters>("parameters");
  type.Field<&Upgradable::icon>("icon");
  type.Field<&Upgradable::iconSelector>("iconSelector");
  type.Field<&Upgradable::displayName>("displayName");
  type.Field<&Upgradable::valueText>("valueText");
  type.Field<&Upgradable::id>("id");
  type.Field<&Upgradable::hidden>("hidden");
  type.Field<&Upgradable::currency>("currency");
  type.Field<&Upgradable::startLevel>("startLevel");
  type.Field<&Upgradable::maxLevel>("maxLevel");
  type.Field<&Upgradable::costFormula>("costFormula");
  type.Field<&Upgradable::valueFormula>("valueFormula");
  type.Field<&Upgradable::upgradeConstraint>("upgradeConstraint");
  type.Field<&Upgradable::microBoosts>("microBoosts");
  type.Property<&Upgradable::DisplayName>("DisplayName");
  type.Property<&Upgradable::Icon>("Icon");
  type.Property<&Upgradable::CurrentLevel>("CurrentLevel");
  type.Property<&Upgradable::Price>("Price");
  type.Property<&Upgradable::Value>("Value");
  type.Property<&Upgradable::FinalValue>("FinalValue");
  type.Property<&Upgradable::MaxUpgraded>("MaxUpgraded");
  type.Property<&Upgradable::LevelProgress>("LevelProgress");
}
DESCRIBE(CommonUpgradable) {}

// ---- what it costs and what it is worth

std::string Upgradable::DisplayName() const { return T::_(displayName).value_or(displayName); }

engine::Sprite* Upgradable::Icon() const { return AssetSelector::UseValue(iconSelector, icon.Get()); }

SecuredDouble Upgradable::GetCost(int n) const {
  const SecuredDouble cost = CostFormula().Evaluate(n);
  return currency == Idle::Currency::BizPoint ? cost.Round() : cost;
}

SecuredDouble Upgradable::GetValue(int n) const { return ValueFormula().Evaluate(n); }

SecuredDouble Upgradable::GetBulkCost(int currentLevel, int levels) const {
  const SecuredDouble cost = CostFormula().AggregatedValue(currentLevel, levels);
  return currency == Idle::Currency::BizPoint ? cost.Round() : cost;
}

SecuredDouble Upgradable::GetEffectiveCost(int n) const {
  return GetCost(n) * (1 - costReduceParameter_->Value());
}

SecuredDouble Upgradable::GetEffectiveBulkCost(int levels) const {
  return GetBulkCost(levels) * (1 - costReduceParameter_->Value());
}

SecuredDouble Upgradable::Price() const {
  return currentLevel_ < maxLevel ? GetEffectiveCost(currentLevel_) : SecuredDouble(0);
}

SecuredDouble Upgradable::FinalValue() const {
  return parameters ? parameters->FinalValue()->Value() : Value() * microBoosts->Total().Value();
}

SecuredDouble Upgradable::FinalValueNoRV() const {
  const auto* duration = dynamic_cast<DurationLimitParameters*>(parameters.Get());
  return duration ? duration->FinalValueNoRV()->Value() : FinalValue();
}

SecuredDouble Upgradable::NextFinalValue() const {
  const MicroBoost* boost = NextMicroBoost();
  const int level = currentLevel_ + 1;
  const double milestone = boost && boost->level == level ? boost->multiplier : 1;
  const SecuredDouble now = Value();
  const SecuredDouble factor = now > 0 ? FinalValue() / now : SecuredDouble(microBoosts->Total().Value());
  const SecuredDouble next = GetValue(level) * factor * milestone;
  return parameters ? parameters->Limit(next) : next;
}

std::string Upgradable::ValueText(SecuredDouble value) const {
  return engine::Format(T::_(valueText).value_or("{0:0.##}"), value);
}

float Upgradable::LevelProgress() const {
  return maxLevel > startLevel
             ? static_cast<float>(currentLevel_ - startLevel) / static_cast<float>(maxLevel - startLevel)
             : 0;
}

UpgradeConstraint::Constraint* Upgradable::NextConstraint() const {
  return MaxUpgraded() ? nullptr : upgradeConstraint->GetConstraint(currentLevel_ + 1);
}

int Upgradable::EvolvedLevel() const {
  const MicroBoost* next = NextMicroBoost();
  return next ? next->level : 0;
}

int Upgradable::EvolvedDisplayLevel() const {
  const MicroBoost* next = NextMicroBoost();
  return next ? next->level - 1 : 0;
}

// ---- levels

bool Upgradable::CanUpgrade(SecuredDouble money) const {
  return currentLevel_ < maxLevel && money >= Price();
}

SecuredDouble Upgradable::Upgrade() {
  if (currentLevel_ >= maxLevel) return 0;
  const int next = currentLevel_ + 1;
  if (!upgradeConstraint->Meets(next)) {
    Logger::Error(engine::TypeName(typeid(*this)), "{0}", upgradeConstraint->ConstraintString(next));
    return 0;
  }
  const SecuredDouble price = Price();
  UpgradeInternal(1);
  return price;
}

SecuredDouble Upgradable::BulkUpgrades(int levels) {
  const int count = std::clamp<std::int64_t>(levels, 0, std::max<std::int64_t>(0, maxLevel - currentLevel_));
  if (count == 0) return 0;
  // Without any, an error at each level that is bought would say nothing.
  if (!upgradeConstraint->AllConstraints().empty())
    Logger::Error(engine::TypeName(typeid(*this)), "Constraints is not implemented");
  const SecuredDouble cost = GetEffectiveBulkCost(count);
  UpgradeInternal(count);
  return cost;
}

void Upgradable::UpgradeInternal(int levels) {
  currentLevel_ += levels;
  BindParameter();
  InvokeLevelChanged();
}

void Upgradable::ResetLevel() {
  currentLevel_ = startLevel;
  microBoosts->Prestige(startLevel);
  BindParameter();
  InvokeLevelChanged();
}

void Upgradable::BindParameter() {
  if (!parameters) return;
  parameters->Level()->SetValue(currentLevel_);
  parameters->BaseValue()->SetValue(GetValue(currentLevel_));
}

void Upgradable::InvokeLevelChanged() {
  microBoosts->UpdateLevel(currentLevel_, false);
  upgradeConstraint->UpdateLevel(currentLevel_);
  OnUpgraded(*this);
  ValueChanged(kLevel, currentLevel_);
  InvokeOnChanged();
}

// ---- life

void Upgradable::Wakeup() {
  currentLevel_ = startLevel;
  costReduceParameter_->Changed.Set<&Upgradable::OnCostReduced>(this);
  if (parameters) {
    parameters->Setup();
    parameters->AssignFrom(*this);
    parameters->Inject(*microBoosts);
    parameters->Level()->SetValue(startLevel);
  }
  upgradeConstraint->TearDown();
  upgradeConstraint->Setup(this);
  upgradeConstraint->Changed.Set<&Upgradable::OnConstraintChanged>(this);
  microBoosts->Setup();
  microBoosts->BoostActivated.Set<&Upgradable::OnBoostActivated>(this);
}

void Upgradable::Begin() {
  BindParameter();
  if (parameters) parameters->Activate(true);
  microBoosts->UpdateLevel(currentLevel_, true);
  upgradeConstraint->UpdateLevel(currentLevel_);
}

void Upgradable::TearDown() {
  upgradeConstraint->Changed.Remove<&Upgradable::OnConstraintChanged>(this);
  upgradeConstraint->TearDown();
  microBoosts->BoostActivated.Remove<&Upgradable::OnBoostActivated>(this);
}

void Upgradable::AfterRedata() {
  BindParameter();
  InvokeLevelChanged();
  InvokeOnChanged();
}

void Upgradable::OnCostReduced(IParameter& /*parameter*/) { InvokeOnChanged(); }

void Upgradable::OnBoostActivated(MicroBoost& boost) {
  if (boost.evolved) ValueChanged(kGeneration, microBoosts->EvolvedIndex());
}

void Upgradable::SavePersistentData(PersistentData& data) { data.Set("CurrentLevel", currentLevel_); }

void Upgradable::LoadPersistentData(PersistentData& data) {
  currentLevel_ = SecuredInt::Clamp(data.Get<SecuredInt>("CurrentLevel"), 0, maxLevel);
}

// ---- for others

std::vector<std::string> Upgradable::Keys() const {
  return parameters ? parameters->Keys() : std::vector<std::string>();
}

IParameter* Upgradable::Get(std::string_view key) const {
  return parameters ? parameters->Get(key) : nullptr;
}

double Upgradable::GetCategoryValue(int category) const {
  switch (category) {
    case kLevel:
      return currentLevel_;
    case kValue:
      return Value();
    case kGeneration:
      return EvolvedIndex();
    default:
      return -1;
  }
}

std::string Upgradable::GetDescription(int category, double value) const {
  switch (category) {
    case kLevel:
      return engine::Format("{0} Level {1}", DisplayName(), value);
    case kValue:
      return engine::Format("{0} of {1}", DisplayName(), value);
    case kGeneration:
      return engine::Format("{0} Generation {1}", DisplayName(), value);
    default:
      return {};
  }
}

std::pair<bool, std::string> Upgradable::Validate(int category, double value) const {
  switch (category) {
    case kLevel:
      return {value >= startLevel && value <= maxLevel,
              engine::Format("Level must be in [{0}, {1}]", startLevel, maxLevel)};
    case kValue:
      return {value >= GetValue(startLevel) && value <= MaxValue(), "Value is not in valid range"};
    case kGeneration: {
      const int most = microBoosts->MaxEvolvedIndex();
      return {value >= 0 && value <= most, engine::Format("EvolveIndex must be in [0, {0}]", most)};
    }
    default:
      return {false, "Invalid category"};
  }
}

}  // namespace Corvane::Idle
