#pragma once
#include "outdoor/OutdoorSheetData.h"
#include "ui/framework/LifeCycleView.h"

namespace Corvane {

/// A species, and what makes its trees better.
class TreeSpeciesView : public LifeCycleView<TreeSpeciesModel> {
  DESCRIBED(TreeSpeciesView, LifeCycleView<TreeSpeciesModel>)

 protected:
  void Listen(bool listen) override;

 private:
  void OnUpgraded(Idle::Upgradable& /*upgradable*/) { TriggerChanged(FlagUpgrade); }
};

}  // namespace Corvane
