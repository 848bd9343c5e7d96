#include "factory/machines/MachineGroupData.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/machines/MachineData.h"
#include "model/idle/Parameters.h"
#include "services/persistence/PersistentDataHelper.h"

DESCRIBE(MachineGroupData) {
  type.Field<&MachineGroupData::guid>("guid");
  type.Field<&MachineGroupData::machineDatas>("machineDatas");
  type.Field<&MachineGroupData::preUnlocked>("preUnlocked");
  type.Field<&MachineGroupData::parameters>("parameters");
}
DESCRIBE(MachineChainData) {}

void MachineGroupData::Unlock() {
  isUnlocked_ = true;
  for (const auto& machine : machineDatas) machine->InvokeActiveChanged();
  OnUnlockChanged();
}

void MachineGroupData::UnlockNext() {
  const auto next = std::find_if(machineDatas.begin(), machineDatas.end(),
                                 [](const auto& machine) { return !machine->isUnlocked(); });
  if (next != machineDatas.end()) (*next)->Unlock(true);
}

MachineData* MachineChainData::OutputMachineData() const {
  if (!IsUnlocked()) return nullptr;
  const auto last = std::find_if(machineDatas.rbegin(), machineDatas.rend(),
                                 [](const auto& machine) { return machine->isUnlocked(); });
  return last == machineDatas.rend() ? nullptr : last->Get();
}

void MachineGroupData::Wakeup(Corvane::Idle::World* world) {
  AWorldManager::Wakeup(world);
  isUnlocked_ = preUnlocked;
  if (parameters) {
    parameters->Setup();
    parameters->Prefix(parameters->name, false);
  }
  for (const auto& machine : machineDatas) {
    machine->SetGroup(this);
    machine->Wakeup(world);
  }
}

void MachineGroupData::Begin() {
  if (parameters) parameters->Activate(true);
  for (const auto& machine : machineDatas) machine->Begin();
}

void MachineGroupData::Shutdown() {
  if (parameters) parameters->TearDown();
  for (const auto& machine : machineDatas) machine->Shutdown();
}

void MachineGroupData::Prestige() {
  isUnlocked_ = preUnlocked;
  for (const auto& machine : machineDatas) machine->Prestige();
}

void MachineGroupData::BeforeRedata() {
  for (const auto& machine : machineDatas) machine->BeforeRedata();
}

void MachineGroupData::RedataReset() {
  isUnlocked_ = preUnlocked;
  for (const auto& machine : machineDatas) machine->RedataReset();
}

void MachineGroupData::AfterRedata() {
  for (const auto& machine : machineDatas) machine->AfterRedata();
  OnUnlockChanged();
}

void MachineGroupData::SavePersistentData(Corvane::PersistentData& data) {
  data.Set("isUnlocked", isUnlocked_);
  PersistentDataHelper::SaveList(data, "machines", machineDatas);
}

void MachineGroupData::LoadPersistentData(Corvane::PersistentData& data) {
  isUnlocked_ = data.Get<bool>("isUnlocked", preUnlocked);
  PersistentDataHelper::LoadList(data, "machines", machineDatas);
}
