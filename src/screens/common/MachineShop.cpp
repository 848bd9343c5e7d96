#include "screens/common/MachineShop.h"

#include "app/view/MouseClickBox.h"
#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "factory/machines/IMachineGroupData.h"
#include "factory/machines/Machine.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineUnlocker.h"
#include "screens/common/ShopSheet.h"
#include "screens/common/SlidingPanel.h"
#include "ui/framework/ScriptableCondition.h"

DESCRIBE(MachineShop) {
  type.Field<&MachineShop::drawer>("drawer");
  type.Field<&MachineShop::sheet>("sheet");
  type.Field<&MachineShop::title>("title");
  type.Field<&MachineShop::offerIcon>("offerIcon");
}

void MachineShop::OnEnable() { MouseClickBox::OnWorldTapped().Set<&MachineShop::OnWorldTapped>(this); }
void MachineShop::OnDisable() { MouseClickBox::OnWorldTapped().Remove<&MachineShop::OnWorldTapped>(this); }

void MachineShop::OnWorldTapped(MouseClickBox* box) {
  const Machine* machine = box ? box->Owner().GetInParents<Machine>() : nullptr;
  Show(machine ? machine->MachineData() : nullptr);
}

/// Machines of a group are bought in their order: for a later one, the next one is offered.
void MachineShop::Show(MachineData* machine) {
  if (machine && !machine->isUnlocked() && machine->Group()) machine = machine->Group()->NextLocked();
  if (machine_) machine_->OnActiveChanged.Remove<&MachineShop::Refresh>(this);
  machine_ = machine;
  if (!machine) return drawer->Close();
  drawer->Open();
  machine->OnActiveChanged.Add<&MachineShop::Refresh>(this);
  Refresh();
}

void MachineShop::Refresh() {
  title->SetText(machine_->DisplayName());
  if (machine_->isUnlocked()) return sheet->Show({}, machine_->Upgradables());
  const auto offer = engine::Make<ShopOffer>();
  offer->icon = offerIcon;
  offer->title = machine_->ShortName();
  offer->text = machine_->Unlockable() ? machine_->Description() : machine_->unlockCondition->Description();
  if (machine_->IsForSale()) offer->spendable = engine::Make<MachineUnlocker>(*machine_);
  sheet->Show({offer}, {});
}
