#include "screens/outdoor/TreeSpeciesView.h"

#include "model/idle/Upgradable.h"

namespace Corvane {

DESCRIBE(TreeSpeciesView) {}

void TreeSpeciesView::Listen(bool listen) {
  if (!Data()) return;
  for (Idle::Upgradable* upgrade : {Data()->ValueUpgrade(), Data()->GrowthUpgrade()}) {
    if (upgrade) Follow<&TreeSpeciesView::OnUpgraded>(upgrade->OnUpgraded, this, listen);
  }
}

}  // namespace Corvane
