#include "screens/factory/MWVPopup.h"

#include "app/world/WoodFlow.h"
#include "engine/reflect/Describe.h"
#include "outdoor/AVehicleGroupData.h"
#include "outdoor/AWorkerGroupData.h"
#include "screens/hud/MWVNotification.h"
#include "screens/outdoor/VehicleListView.h"
#include "ui/framework/switches/UITabGroup.h"
#include "ui/framework/switches/UITabSub.h"

using ElbrinExtra::UI::UITabButton;
using ElbrinExtra::UI::UITabGroup;

DESCRIBE(MWVPopup) {}

namespace {

const char* TabOf(const Corvane::Idle::AUpgradedManager* one) {
  return dynamic_cast<const AVehicleGroupData*>(one)  ? "Vehicles"
         : dynamic_cast<const AWorkerGroupData*>(one) ? "Workers"
                                                      : "Machines";
}

/// Where an arrow leads, or else where others wait.
std::string FirstTab(const UITabGroup& tabs) {
  for (const MWVNotification* tab : tabs.Owner().GetAllInChildren<MWVNotification>()) {
    if (tab->ShowNoti()) return tab->Owner().Get<UITabButton>()->tabID;
  }
  return TabOf(WoodFlow::FirstAwaited());
}

}  // namespace

void MWVPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  auto* vehicles = data.To<AVehicleGroupData>();
  auto* tabs = Owner().GetInChildren<UITabGroup>(true);
  if (!tabs) return;
  tabs->SwitchTab(vehicles ? TabOf(vehicles) : FirstTab(*tabs));
  if (!vehicles) return;
  if (auto* list = tabs->Owner().GetInChildren<VehicleListView>(true)) list->ScrollTo(vehicles);
}
