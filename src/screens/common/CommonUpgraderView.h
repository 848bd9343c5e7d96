#pragma once
#include "engine/reflect/WiredEvent.h"
#include "screens/common/UpgraderViewBase.h"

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

}  // namespace Corvane
