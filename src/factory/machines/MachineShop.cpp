#include "factory/machines/MachineShop.h"

#include "app/ui/InputController.h"
#include "app/world/LifecycleHelper.h"
#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "factory/machines/IMachineGroupData.h"
#include "factory/machines/Machine.h"
#include "factory/machines/MachineData.h"
#include "model/idle/Upgradable.h"
#include "ui/framework/SubViewList.h"

using Corvane::Idle::Universe;
using Corvane::Idle::Upgradable;

DESCRIBE(MachineShop) {
  type.Field<&MachineShop::sheet>("sheet");
  type.Field<&MachineShop::title>("title");
  type.Field<&MachineShop::upgrades>("upgrades");
  type.Field<&MachineShop::machineRow>("machineRow");
  type.Method<&MachineShop::Close>("Close");
  type.Method<&MachineShop::BuyMachine>("BuyMachine");
}

namespace {

void Write(const engine::SceneObject& row, const char* path, const std::string& text) {
  row.Find(path)->Get<engine::Text>()->SetText(text);
}

}  // namespace

Corvane::Idle::World* MachineShop::World() const {
  return Universe::Instance() ? Universe::Instance()->Current() : nullptr;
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
  machine_ = machine;
  sheet->SetActive(machine);
  if (machine) Refresh();
}

void MachineShop::Refresh() {
  const bool isOwned = machine_->isUnlocked();
  title->SetText(machine_->DisplayName());
  machineRow->SetActive(!isOwned);
  upgrades->Setup(engine::Make<Corvane::SimpleSubViewListData<Upgradable>>(
      isOwned ? machine_->Upgradables() : std::vector<Upgradable*>()));
  if (isOwned) return;
  for (const char* path : {"Info/Head/Level", "Info/Change/Arrow", "Info/Change/Next", "Info/Progress"}) {
    machineRow->Find(path)->SetActive(false);
  }
  Write(*machineRow, "Info/Head/Title", machine_->ShortName());
  Write(*machineRow, "Info/Change/Now", machine_->Description());
  Write(*machineRow, "Buy/Price/Amount", machine_->unlockCost.ToString());
}

void MachineShop::OnFrame() {
  if (!machine_ || machine_->isUnlocked()) return;
  const bool canBuy = machine_->Unlockable() && machine_->unlockCost <= World()->Gold();
  machineRow->Find("Buy")->Get<engine::Button>()->SetInteractable(canBuy);
}

void MachineShop::BuyMachine() {
  if (!machine_ || machine_->isUnlocked() || !machine_->Unlockable()) return;
  if (machine_->unlockCost > World()->Gold()) return;
  IMachineGroupData& group = *machine_->Group();
  World()->SpendGold(machine_->unlockCost);
  group.IsUnlocked() ? group.UnlockNext() : group.Unlock();
  LifecycleHelper::RequestSave(SaveRequestSource::UnlockMachine);
  Refresh();
}
