#include "screens/factory/MWVPopup.h"

#include "app/world/WoodFlow.h"
#include "engine/reflect/Describe.h"
#include "outdoor/AVehicleGroupData.h"
#include "outdoor/AWorkerGroupData.h"
#include "screens/outdoor/VehicleListView.h"
#include "ui/framework/switches/UITabGroup.h"

DESCRIBE(MWVPopup) {}

namespace {

const char* TabOf(const Corvane::Idle::AUpgradedManager* one) {
  return dynamic_cast<const AVehicleGroupData*>(one)  ? "Vehicles"
         : dynamic_cast<const AWorkerGroupData*>(one) ? "Workers"
                                                      : "Machines";
}

}  // namespace

void MWVPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  auto* vehicles = data.To<AVehicleGroupData>();
  auto* tabs = Owner().GetInChildren<ElbrinExtra::UI::UITabGroup>(true);
  if (!tabs) return;
  tabs->SwitchTab(TabOf(vehicles ? vehicles : WoodFlow::FirstAwaited()));
  if (!vehicles) return;
  if (auto* list = tabs->Owner().GetInChildren<VehicleListView>(true)) list->ScrollTo(vehicles);
}
