#include "screens/common/CommonUpgraderView.h"

namespace Corvane {

DESCRIBE(CommonUpgraderView) {
  type.Field<&CommonUpgraderView::OnUpgradeEvent>("OnUpgradeEvent");
  type.Method<&CommonUpgraderView::TriggerChangeAll>("TriggerChangeAll");
}

void CommonUpgraderView::Setup(const engine::Value& data) {
  if (Data()) Data()->OnUpgraded.Remove<&CommonUpgraderView::OnLevelBought>(this);
  UpgraderViewBase::Setup(data);
  if (Data()) Data()->OnUpgraded.Set<&CommonUpgraderView::OnLevelBought>(this);
}

void CommonUpgraderView::TearDown() {
  UpgraderViewBase::TearDown();
  if (Data()) Data()->OnUpgraded.Remove<&CommonUpgraderView::OnLevelBought>(this);
}

void CommonUpgraderView::OnLevelBought(Idle::Upgradable& /*upgradable*/) { OnUpgradeEvent(); }

}  // namespace Corvane
