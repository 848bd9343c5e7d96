#include "screens/factory/MWVPopup.h"

#include "engine/reflect/Describe.h"
#include "screens/outdoor/VehicleListView.h"
#include "ui/framework/switches/UITabGroup.h"

DESCRIBE(MWVPopup) {}

void MWVPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  auto* vehicles = data.To<AVehicleGroupData>();
  auto* tabs = Owner().GetInChildren<ElbrinExtra::UI::UITabGroup>(true);
  if (!tabs) return;
  tabs->SwitchTab(vehicles ? "Vehicles" : "Machines");
  if (!vehicles) return;
  if (auto* list = tabs->Owner().GetInChildren<VehicleListView>(true)) list->ScrollTo(vehicles);
}
