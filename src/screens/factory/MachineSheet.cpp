#include "screens/factory/MachineSheet.h"

#include "engine/canvas/RectTransform.h"
#include "factory/machines/IMachineGroupData.h"
#include "screens/common/ViewHint.h"
#include "screens/factory/MachineWords.h"
#include "ui/framework/sheets/SheetController.h"
#include "utility/presentation/SimpleTooltip.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(MachineSheet) {
  type.Field<&MachineSheet::buttons>("buttons");
  type.Field<&MachineSheet::toolTipText>("toolTipText");
  type.Property<&MachineSheet::M1>("M1");
  type.Property<&MachineSheet::M2>("M2");
  type.Property<&MachineSheet::M3>("M3");
  type.Property<&MachineSheet::M1_Active>("M1_Active");
  type.Property<&MachineSheet::M2_Active>("M2_Active");
  type.Property<&MachineSheet::M3_Active>("M3_Active");
  type.Property<&MachineSheet::M1_Color>("M1_Color");
  type.Property<&MachineSheet::M2_Color>("M2_Color");
  type.Property<&MachineSheet::M3_Color>("M3_Color");
  type.Method<&MachineSheet::OnMachineIconButtonClicked>("OnMachineIconButtonClicked");
}
DESCRIBE(PeelingSheet) {}

// ---- the machines of the line

::MachineData* MachineSheet::MachineSheetChainData::MachineData() const {
  const IMachineGroupData* line = currentMachineSheetData ? currentMachineSheetData->Group() : nullptr;
  return line && index < line->MachineDatas().size() ? line->MachineDatas()[index].Get() : nullptr;
}

bool MachineSheet::MachineSheetChainData::IsCurrent() const {
  return MachineData() && MachineData() == currentMachineSheetData->MachineData();
}

std::shared_ptr<ISheetData> MachineSheet::MachineSheetChainData::SheetData() const {
  ISheetDataProvider* provider = MachineData() ? MachineData()->SheetDataProvider() : nullptr;
  return provider ? provider->SheetData() : nullptr;
}

void MachineSheet::MachineSheetChainData::ShowThisSheet(const std::function<void()>& onFailed) const {
  const auto sheet = SheetData();
  if (!sheet) return;
  if (!sheet->Navigable()) return onFailed();
  if (!IsCurrent()) SheetController::Instance()->Show(sheet);
}

// ---- the sheet

engine::Color MachineSheet::ColorOf(const MachineSheetChainData& machine) {
  const auto sheet = machine.SheetData();
  return MachineWords::PictureColor(!sheet || !sheet->Navigable());
}

void MachineSheet::OnMachineIconButtonClicked(std::int32_t index) {
  const auto place = static_cast<std::size_t>(index);
  if (place >= buttons.size()) return;
  const MachineSheetChainData machine = Chain(place);
  machine.ShowThisSheet([&] {
    if (!machine.MachineData()->RequiredNewFactory()) {
      return Logger::Log<MachineSheet>(&Owner(), "^__________^");
    }
    SayAt(*buttons[place], toolTipText);
  });
}

void MachineSheet::TearDown() {
  AMachineSheet::TearDown();
  if (SimpleTooltip* tooltip = SimpleTooltip::Current()) tooltip->Hide(false);
}

}  // namespace Corvane
