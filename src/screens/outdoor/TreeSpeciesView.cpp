#include "screens/outdoor/TreeSpeciesView.h"

#include "model/idle/Upgradable.h"

namespace Corvane {

DESCRIBE(TreeSpeciesView) {}

void TreeSpeciesView::Setup(const engine::Value& data) {
  Listen(false);
  LifeCycleView::Setup(data);
  Listen(true);
}

void TreeSpeciesView::TearDown() {
  LifeCycleView::TearDown();
  Listen(false);
}

void TreeSpeciesView::Listen(bool listen) {
  if (!Data()) return;
  for (Idle::Upgradable* upgrade : {Data()->ValueUpgrade(), Data()->GrowthUpgrade()}) {
    if (!upgrade) continue;
    upgrade->OnUpgraded.Remove<&TreeSpeciesView::OnUpgraded>(this);
    if (listen) upgrade->OnUpgraded.Add<&TreeSpeciesView::OnUpgraded>(this);
  }
}

}  // namespace Corvane
