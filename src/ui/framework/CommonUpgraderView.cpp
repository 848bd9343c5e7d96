#include "ui/framework/CommonUpgraderView.h"

namespace Corvane {

DESCRIBE(CommonUpgraderView) {
  type.Field<&CommonUpgraderView::OnUpgradeEvent>("OnUpgradeEvent");
  type.Method<&CommonUpgraderView::TriggerChangeAll>("TriggerChangeAll");
}
DESCRIBE(ParameterView) {
  type.Property<&ParameterView::ValueX60>("ValueX60");
  type.Method<&ParameterView::TriggerChangeAll>("TriggerChangeAll");
}

// ---- CommonUpgraderView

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

// ---- ParameterView

void ParameterView::Setup(const engine::Value& data) {
  TearDown();
  LifeCycleView::Setup(data);
  if (Data()) Data()->Changed.Set<&ParameterView::OnParameterChanged>(this);
}

void ParameterView::TearDown() {
  LifeCycleView::TearDown();
  if (Data()) Data()->Changed.Remove<&ParameterView::OnParameterChanged>(this);
}

void ParameterView::OnParameterChanged(Idle::IParameter& /*parameter*/) { TriggerChanged(FlagStatic); }

}  // namespace Corvane
