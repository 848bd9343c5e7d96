#pragma once
#include "outdoor/OutdoorSheetData.h"
#include "ui/framework/LifeCycleView.h"

namespace Corvane {

/// A species, and what makes its trees better.
class TreeSpeciesView : public LifeCycleView<TreeSpeciesModel> {
  DESCRIBED(TreeSpeciesView, LifeCycleView<TreeSpeciesModel>)

 public:
  void Setup(const engine::Value& data) override;
  void TearDown() override;

 private:
  void Listen(bool listen);
  void OnUpgraded(Idle::Upgradable& /*upgradable*/) { TriggerChanged(FlagUpgrade); }
};

}  // namespace Corvane
