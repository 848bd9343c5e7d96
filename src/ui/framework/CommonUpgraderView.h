#pragma once
#include "engine/reflect/WiredEvent.h"
#include "ui/framework/UpgraderViewBase.h"

namespace Corvane {

/// Sells the levels of any upgradable.
class CommonUpgraderView : public UpgraderViewBase<Idle::Upgradable> {
  DESCRIBED(CommonUpgraderView, UpgraderViewBase<Idle::Upgradable>)

 public:
  engine::WiredEvent<> OnUpgradeEvent;

  void Setup(const engine::Value& data) override;
  void TearDown() override;
  void TriggerChangeAll() { TriggerChanged(FlagAll); }
  using IDataProvider::TriggerChanged;
  void TriggerChanged() { TriggerChanged(FlagUpgrade); }

 private:
  void OnLevelBought(Idle::Upgradable& upgradable);
};

/// Shows one number of the idle model.
class ParameterView : public LifeCycleView<Idle::IParameter> {
  DESCRIBED(ParameterView, LifeCycleView<Idle::IParameter>)

 public:
  /// A figure for each second, for a minute.
  SecuredDouble ValueX60() const { return Data() ? Data()->Value() * 60 : SecuredDouble(0); }

  void Setup(const engine::Value& data) override;
  void TearDown() override;
  void TriggerChangeAll() { TriggerChanged(FlagAll); }

 private:
  void OnParameterChanged(Idle::IParameter& parameter);
};

}  // namespace Corvane
