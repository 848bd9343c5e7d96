#include "screens/outdoor/VehicleView.h"

#include "commerce/orders/VehicleSupervisor.h"
#include "engine/canvas/RectTransform.h"
#include "ui/framework/popups/PopupController.h"

DESCRIBE(VehicleViewData) {
  type.Field<&VehicleViewData::Identifier>("Identifier").Runtime();
  type.Property<&VehicleViewData::VehicleGroupData>("VehicleGroupData");
  type.Property<&VehicleViewData::Navigable>("Navigable");
  type.Property<&VehicleViewData::SpeedParameter>("SpeedParameter");
  type.Property<&VehicleViewData::SpeedUpgrade>("SpeedUpgrade");
  type.Property<&VehicleViewData::HireCountUpgrade>("HireCountUpgrade");
  type.Property<&VehicleViewData::Capacity>("Capacity");
  type.Property<&VehicleViewData::MaxCapacity>("MaxCapacity");
  type.Property<&VehicleViewData::HasHireCountUpgrade>("HasHireCountUpgrade");
  type.Property<&VehicleViewData::HasDescription>("HasDescription");
  type.Property<&VehicleViewData::Supervisor>("Supervisor");
  type.Property<&VehicleViewData::UpgradeWithSupervisor>("UpgradeWithSupervisor");
  type.Property<&VehicleViewData::CanAutomate>("CanAutomate");
}
DESCRIBE(VehicleView) {
  type.Field<&VehicleView::hireCountUpgradeBtnRect>("hireCountUpgradeBtnRect");
  type.Method<&VehicleView::OnValueChanged>("OnValueChanged");
  type.Method<&VehicleView::OnSupervisorPressed>("OnSupervisorPressed");
}

bool VehicleViewData::HasHireCountUpgrade() const {
  return HireCountUpgrade()->maxLevel > HireCountUpgrade()->startLevel;
}

void VehicleView::Listen(bool listen) {
  if (!Data()) return;
  if (VehicleSupervisor* supervisor = Data()->Supervisor()) {
    Follow<&VehicleView::OnUpgradeChanged>(supervisor->OnUpgraded, this, listen);
    Follow<&VehicleView::OnUpgradeChanged>(supervisor->OnChanged, this, listen);
  }
  Follow<&VehicleView::OnUpgradeChanged>(Data()->SpeedUpgrade()->OnChanged, this, listen);
  Follow<&VehicleView::OnUpgradeChanged>(Data()->HireCountUpgrade()->OnChanged, this, listen);
}

void VehicleView::OnSupervisorPressed() {
  VehicleSupervisor* supervisor = Data() ? Data()->Supervisor() : nullptr;
  auto* popups = Corvane::PopupController::Instance();
  if (supervisor && popups) popups->ShowSupervisorPopup(supervisor, false, true);
}
