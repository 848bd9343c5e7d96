#pragma once
#include "app/world/Universe.h"
#include "app/world/World.h"
#include "model/idle/Upgradable.h"
#include "screens/common/Refusal.h"
#include "screens/common/Spending.h"
#include "ui/framework/LifeCycleView.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

/// Shows one upgradable and sells its levels, one for each press. It tells of a new price, balance,
/// constraint and milestone by its filters. T is Upgradable or a class of it.
template <class T> class UpgraderViewBase : public LifeCycleView<T>, public IPriced {
  DESCRIBED_TEMPLATE(UpgraderViewBase, LifeCycleView<T>) {
    type.template Property<&UpgraderViewBase::World>("World");
    type.template Property<&UpgraderViewBase::Balance>("Balance");
    type.template Property<&UpgraderViewBase::CanUpgrade>("CanUpgrade");
    type.template Property<&UpgraderViewBase::Constrained>("Constrained");
    type.template Property<&UpgraderViewBase::ConstraintText>("ConstraintText");
    type.template Property<&UpgraderViewBase::ConstraintValue>("ConstraintValue");
    type.template Property<&UpgraderViewBase::HasMicroBoost>("HasMicroBoost");
    type.template Property<&UpgraderViewBase::MicroBoostLevel>("MicroBoostLevel");
    type.template Property<&UpgraderViewBase::MicroBoostValue>("MicroBoostValue");
    type.template Property<&UpgraderViewBase::MicroBoostLastLevel>("MicroBoostLastLevel");
    type.template Property<&UpgraderViewBase::MicroBoostEvolved>("MicroBoostEvolved");
    type.template Property<&UpgraderViewBase::IsNextLevelEvolve>("IsNextLevelEvolve");
    type.template Property<&UpgraderViewBase::MicroBoostProgress>("MicroBoostProgress");
    type.template Method<&UpgraderViewBase::Upgrade>("Upgrade");
  }

 public:
  static constexpr std::int32_t FlagConstraint = 16, FlagMicro = 32;

  Idle::World* World() const { return Idle::Universe::CurrentWorld(); }
  SecuredDouble Balance() const {
    return World() && this->Data() ? World()->GetCurrency(this->Data()->currency) : SecuredDouble(0);
  }
  bool Constrained() const { return Constraint() && !Constraint()->Meets(); }
  bool CanUpgrade() const {
    const T* data = this->Data();
    return World() && data && !Constrained() && !data->MaxUpgraded() && data->Price() <= Balance();
  }
  std::string ConstraintText() const { return Constraint() ? Constraint()->Description() : std::string(); }
  std::string WhyNot() const override {
    if (!this->Data() || this->Data()->MaxUpgraded()) return {};
    return Constrained() ? Missing(Constraint()->condition.get()) : Missing(this->Data()->Price(), Balance());
  }
  double ConstraintValue() const {
    return Constraint() && Constraint()->condition ? Constraint()->condition->value.value : 0;
  }
  bool HasMicroBoost() const { return NextBoost(); }
  std::int32_t MicroBoostLevel() const { return NextBoost() ? NextBoost()->level : 0; }
  double MicroBoostValue() const { return NextBoost() ? NextBoost()->multiplier : 0; }
  std::int32_t MicroBoostLastLevel() const {
    const Idle::MicroBoost* last = this->Data() ? this->Data()->LastMicroBoost() : nullptr;
    return last ? last->level : 1;
  }
  bool MicroBoostEvolved() const { return NextBoost() && NextBoost()->evolved; }
  bool IsNextLevelEvolve() const {
    return MicroBoostEvolved() && this->Data() && MicroBoostLevel() == this->Data()->CurrentLevel() + 1;
  }
  /// Towards the next milestone, and after the last one towards the highest level.
  float MicroBoostProgress() const {
    const T* data = this->Data();
    if (!data) return 0;
    const Idle::MicroBoost* final = data->microBoosts->FinalBoost();
    const int level = data->CurrentLevel(), end = final ? final->level : 0;
    const bool isPast = level > end || !HasMicroBoost();
    const int from = isPast ? end : MicroBoostLastLevel(),
              to = isPast ? int{data->maxLevel} : MicroBoostLevel();
    return to > from ? static_cast<float>(level - from) / static_cast<float>(to - from) : 1;
  }

  const std::vector<std::string>& BindingFilters() const override {
    static const std::vector<std::string> names{"static",   "upgrade",    "money",
                                                "progress", "constraint", "micro"};
    return names;
  }

  void Upgrade() {
    if (!CanUpgrade()) {
      Logger::Error(this, engine::TypeName(typeid(*this)), "Cannot upgrade");
      return;
    }
    T* data = this->Data();  // others hear of the payment first
    if (Spend(*this, *World(), data->currency, data->Price())) data->Upgrade();
  }

 protected:
  void Listen(bool listen) override {
    if (world_) world_->OnChanged.template Remove<&UpgraderViewBase::OnWorldChanged>(this);
    world_ = listen ? World() : nullptr;
    if (world_) world_->OnChanged.template Add<&UpgraderViewBase::OnWorldChanged>(this);
    T* data = this->Data();
    if (!data) return;
    Follow<&UpgraderViewBase::OnUpgraded>(data->OnUpgraded, this, listen);
    Follow<&UpgraderViewBase::OnDataChanged>(data->OnChanged, this, listen);
    Follow<&UpgraderViewBase::OnConstraintChanged>(data->ConstraintChanged, this, listen);
    Follow<&UpgraderViewBase::OnBoostActivated>(data->microBoosts->BoostActivated, this, listen);
  }

 private:
  const Idle::UpgradeConstraint::Constraint* Constraint() const {
    return this->Data() ? this->Data()->NextConstraint() : nullptr;
  }
  const Idle::MicroBoost* NextBoost() const {
    return this->Data() ? this->Data()->NextMicroBoost() : nullptr;
  }

  static constexpr std::int32_t kUpgrade = ALifeCycleView::FlagUpgrade;
  void OnUpgraded(Idle::Upgradable&) { this->TriggerChanged(kUpgrade | FlagConstraint | FlagMicro); }
  void OnDataChanged(Idle::Upgradable&) { this->TriggerChanged(kUpgrade | FlagConstraint | FlagMicro); }
  void OnConstraintChanged(Idle::Upgradable&) {
    if (Constraint()) this->TriggerChanged(FlagConstraint);
  }
  void OnBoostActivated(Idle::MicroBoost&) { this->TriggerChanged(kUpgrade | FlagMicro); }
  void OnWorldChanged(Idle::World&, std::int32_t what) {
    const T* data = this->Data();
    if (data && !data->MaxUpgraded() && what & static_cast<std::int32_t>(data->currency)) {
      this->TriggerChanged(ALifeCycleView::FlagMoney);
    }
  }

  engine::Ref<Idle::World> world_;
};

}  // namespace Corvane
