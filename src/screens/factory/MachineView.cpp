#include "screens/factory/MachineView.h"

#include "app/view/SheetTriggerBox.h"
#include "app/view/WorldCam.h"
#include "app/world/WorldVisual.h"
#include "engine/canvas/RectTransform.h"
#include "factory/logistics/PackageMapping.h"
#include "factory/machines/IMachineGroupData.h"
#include "factory/machines/MachineData.h"
#include "model/idle/MachineParameters.h"
#include "model/idle/Upgradable.h"
#include "screens/factory/MachineWords.h"
#include "ui/framework/T.h"
#include "ui/framework/popups/PopupController.h"
#include "ui/framework/sheets/SheetController.h"

using Corvane::ISheetData;
using Corvane::ISheetDataProvider;
using Corvane::PopupController;

DESCRIBE(MachineView) {
  type.Field<&MachineView::unlockButtonRect>("unlockButtonRect");
  type.Property<&MachineView::Picture>("Picture");
  type.Property<&MachineView::PictureColor>("PictureColor");
  type.Property<&MachineView::InputIcon>("InputIcon");
  type.Property<&MachineView::OutputIcon>("OutputIcon");
  type.Property<&MachineView::IncomeText>("IncomeText");
  type.Property<&MachineView::NeedText>("NeedText");
  type.Property<&MachineView::IsBought>("IsBought");
  type.Property<&MachineView::IsForSale>("IsForSale");
  type.Property<&MachineView::IsLocked>("IsLocked");
  type.Method<&MachineView::Show>("Show");
}

namespace {

std::shared_ptr<ISheetData> SheetOf(const MachineData& machine) {
  ISheetDataProvider* provider = machine.SheetDataProvider();
  if (provider) provider = provider->FinalProvider();
  return provider ? provider->SheetData() : nullptr;
}

const engine::Sprite* IconOf(const PackageMapping* goods) { return goods ? goods->IconSprite() : nullptr; }

/// False when there is no popup that may be closed.
bool DismissPopup() {
  const PopupController* popups = PopupController::Instance();
  Corvane::Popup* popup = popups ? popups->Container()->Current() : nullptr;
  if (!popup || !popup->Dismissable()) return false;
  popup->Dismiss(true);
  return true;
}

}  // namespace

// ---- what it says

bool MachineView::IsBought() const { return Machine() && Machine()->isUnlocked(); }
bool MachineView::IsForSale() const {
  return Machine() && Machine()->IsForSale() && Data()->IsUnlockableOnPopup();
}
engine::Sprite* MachineView::Picture() const { return Machine() ? Machine()->MachineIconBig() : nullptr; }
engine::Color MachineView::PictureColor() const { return MachineWords::PictureColor(IsLocked()); }
const engine::Sprite* MachineView::InputIcon() const {
  return Machine() ? IconOf(Machine()->inputPackageMapping.Get()) : nullptr;
}
const engine::Sprite* MachineView::OutputIcon() const {
  return Machine() ? IconOf(Machine()->outputPackageMapping.Get()) : nullptr;
}
std::string MachineView::IncomeText() const {
  return Machine() ? MachineWords::Income(*Machine()) : std::string();
}
std::string MachineView::NeedText() const {
  if (!IsLocked()) return {};
  const std::string need = MachineWords::Need(*Machine());
  return need.empty() ? T::Say("Machine/You need to unlock previous machines") : need;
}

void MachineView::Listen(bool listen) {
  if (!Machine()) return;
  Follow<&MachineView::OnValueChanged>(Machine()->Group()->OnUnlockChanged, this, listen);
  Follow<&MachineView::OnValueChanged>(Machine()->Group()->OnUnlockLevelChanged, this, listen);
  Follow<&MachineView::OnValueChanged>(Machine()->OnEvolve, this, listen);
  Follow<&MachineView::OnValueMultUpgradeChanged>(Machine()->valueMultUpgrade->OnChanged, this, listen);
  Follow<&MachineView::OnEarningChanged>(Machine()->parameters->ProcessEarning()->Changed, this, listen);
}

// ---- where it leads

bool MachineView::ShowSheetOf(const ::MachineData& machine) {
  const auto sheet = SheetOf(machine);
  if (!sheet || !sheet->Navigable() || !DismissPopup()) return false;
  Corvane::SheetController::Instance()->Show(sheet);
  return true;
}

void MachineView::OnMachineUnlocked() {
  if (IsBought() && DismissPopup()) {
    const auto sheet = SheetOf(*Machine());
    const SheetTriggerBox* box = sheet ? SheetTriggerBox::Of(sheet->Identifier()) : nullptr;
    WorldCam* camera = WorldVisual::Active() ? WorldVisual::Active()->Cam() : nullptr;
    if (box && camera) {
      camera->MoveTo(box->Owner().Position());
      camera->ZoomTo(box->WorldViewPoints());
    }
  }
  TriggerChanged(FlagUpgrade);
}
