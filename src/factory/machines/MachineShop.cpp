#include "factory/machines/MachineShop.h"

#include "app/ui/InputController.h"
#include "app/ui/ShopSheet.h"
#include "engine/canvas/Text.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"
#include "factory/machines/IMachineGroupData.h"
#include "factory/machines/Machine.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineUnlocker.h"
#include "ui/framework/ScriptableCondition.h"

DESCRIBE(MachineShop) {
  type.Field<&MachineShop::sheet>("sheet");
  type.Field<&MachineShop::title>("title");
  type.Field<&MachineShop::offerIcon>("offerIcon");
  type.Method<&MachineShop::Close>("Close");
}

void MachineShop::OnEnable() { InputController::OnGameFingerTap().Set<&MachineShop::OnTap>(this); }
void MachineShop::OnDisable() { InputController::OnGameFingerTap().Remove<&MachineShop::OnTap>(this); }

void MachineShop::OnTap(const GameFinger& finger) {
  const engine::Camera* camera = engine::Camera::Main();
  engine::RaycastHit hit;
  const bool isHit = camera && engine::Physics::Raycast(camera->ScreenRay(finger.position), hit);
  const Machine* machine = isHit ? hit.collider->Owner().GetInParents<Machine>() : nullptr;
  Show(machine ? machine->MachineData() : nullptr);
}

/// Machines of a group are bought in their order: for a later one, the next one is offered.
void MachineShop::Show(MachineData* machine) {
  if (machine && !machine->isUnlocked() && machine->Group()) {
    for (const auto& one : machine->Group()->MachineDatas()) {
      if (one->isUnlocked()) continue;
      machine = one.Get();
      break;
    }
  }
  if (machine_) machine_->OnActiveChanged.Remove<&MachineShop::Refresh>(this);
  machine_ = machine;
  sheet->Owner().SetActive(machine);
  if (!machine) return;
  machine->OnActiveChanged.Add<&MachineShop::Refresh>(this);
  Refresh();
}

void MachineShop::Refresh() {
  title->SetText(machine_->DisplayName());
  if (machine_->isUnlocked()) return sheet->Show({}, machine_->Upgradables());
  const auto offer = engine::Make<ShopOffer>();
  offer->icon = offerIcon;
  offer->title = machine_->ShortName();
  if (machine_->Unlockable()) {
    offer->text = machine_->Description();
    offer->spendable = engine::Make<MachineUnlocker>(*machine_);
  } else {
    offer->text = machine_->unlockCondition->Description();
  }
  sheet->Show({offer}, {});
}
