#include "factory/machines/MachineGroupData.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/machines/MachineData.h"
#include "model/idle/MachineParameters.h"
#include "services/persistence/PersistentDataHelper.h"
#include "ui/framework/T.h"
#include "ui/framework/ValueCondition.h"

DESCRIBE(MachineGroupData) {
  type.Field<&MachineGroupData::guid>("guid");
  type.Field<&MachineGroupData::displayName>("displayName");
  type.Field<&MachineGroupData::description>("description");
  type.Field<&MachineGroupData::machineDatas>("machineDatas");
  type.Field<&MachineGroupData::preUnlocked>("preUnlocked");
  type.Field<&MachineGroupData::parameters>("parameters");
  type.Property<&MachineGroupData::DisplayName>("DisplayName");
  type.Property<&MachineGroupData::Description>("Description");
  type.Property<&MachineGroupData::IsUnlocked>("IsUnlocked");
  type.Property<&MachineGroupData::UnlockLevel>("UnlockLevel");
}
DESCRIBE(MachineChainData) {}

void MachineGroupData::Check(const engine::ContentCheck& check) const {
  if (guid.empty()) check.report("a group of machines needs a guid, under which it is saved");
  if (machineDatas.empty()) check.report("a group of machines has at least one");
  if (!parameters) check.report("a group of machines needs parameters");
}

std::shared_ptr<Corvane::ISheetData> MachineGroupData::SheetData() {
  Corvane::ISheetDataProvider* machine = First()->SheetDataProvider();
  return machine ? machine->SheetData() : nullptr;
}
std::string MachineGroupData::DisplayName() const { return T::Say(displayName, index_ + 1); }
std::string MachineGroupData::Description() const { return T::Say(description); }
std::string MachineGroupData::GetDescription(int /*category*/, double /*value*/) const {
  return engine::Format("Unlocked {0}", isUnlocked_);
}

// ---- unlocking

std::int32_t MachineGroupData::UnlockLevel() const {
  return static_cast<std::int32_t>(std::count_if(machineDatas.begin(), machineDatas.end(),
                                                 [](const auto& machine) { return machine->isUnlocked(); }));
}

void MachineGroupData::Unlock() {
  isUnlocked_ = true;
  InvokeUnlockChanged();
}

MachineData* MachineGroupData::NextLocked() const {
  const auto next = std::find_if(machineDatas.begin(), machineDatas.end(),
                                 [](const auto& machine) { return !machine->isUnlocked(); });
  return next == machineDatas.end() ? nullptr : next->Get();
}

void MachineGroupData::UnlockNext() {
  if (MachineData* next = NextLocked()) next->Unlock(true);
}

void MachineGroupData::UnlockReset() {
  for (const auto& machine : machineDatas) machine->UnlockReset();
}

void MachineGroupData::InvokeUnlockChanged() {
  for (const auto& machine : machineDatas) machine->OnGroupUnlockChanged();
  ValueChanged(0, isUnlocked_);
  OnUnlockChanged();
}

void MachineGroupData::OpenNextChain() {
  if (isUnlocked_ && !NextLocked() && next_ && !next_->IsUnlocked()) next_->Unlock();
}

void MachineGroupData::InvokeUnlockLevelChanged() {
  OpenNextChain();
  OnUnlockLevelChanged();
}

MachineData* MachineChainData::OutputMachineData() const {
  if (!IsUnlocked()) return nullptr;
  const auto last = std::find_if(machineDatas.rbegin(), machineDatas.rend(),
                                 [](const auto& machine) { return machine->isUnlocked(); });
  return last == machineDatas.rend() ? nullptr : last->Get();
}

// ---- life

void MachineGroupData::OnEnable() {
  constexpr std::pair<const char*, const char*> kLinks[] = {
      {"Earning", "Earning"},
      {"ProcessEarning", "ProcessEarning"},
      {"EarningNoRV", "EarningNoRV"},
      {"ProcessEarningNoRV", "ProcessEarningNoRV"},
      {"Unlocked", "UnlockedMachineCount"},
      {"GainPerLog", "GainPerLog"},
      {"ProcessDurationPerProduct", "MachinePerLogProcessDurations"},
  };
  for (const auto& machine : machineDatas) {
    const auto links = engine::Make<Corvane::Idle::ConditionalActivator>();
    links->name = "counts once it is there";
    links->condition = engine::Make<ValueCondition>(machine.Get(), MachineData::kUnlocked,
                                                    ValueOperator{ValueOperator::Operator::GEqual, 1});
    for (const auto& [from, to] : kLinks) {
      const auto link = engine::Make<Corvane::Idle::Activator>();
      link->src = {machine->parameters, from};
      link->dst = {parameters, to};
      links->activators.push_back(link);
    }
    machine->parameters->_conditionalActivators.push_back(links);
  }
}

void MachineGroupData::Wakeup(Corvane::Idle::World* world) {
  AWorldManager::Wakeup(world);
  isUnlocked_ = preUnlocked;
  if (parameters) {
    parameters->Setup();
    parameters->Prefix(parameters->name, false);
  }
  for (std::size_t i = 0; i < machineDatas.size(); ++i) {
    MachineData& machine = *machineDatas[i];
    machine.SetGroup(this);
    machine.SetIndex(static_cast<std::int32_t>(i));
    machine.SetGroupIndex(index_);
    machine.Wakeup(world);
    machine.OnUnlockChanged.Set<&MachineGroupData::OnMachineUnlockChanged>(this);
  }
}

void MachineGroupData::Begin() {
  if (parameters) parameters->Activate(true);
  for (const auto& machine : machineDatas) machine->Begin();
}

void MachineGroupData::Shutdown() {
  if (parameters) parameters->TearDown();
  for (const auto& machine : machineDatas) {
    machine->Shutdown();
    machine->OnUnlockChanged.Remove<&MachineGroupData::OnMachineUnlockChanged>(this);
  }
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
  InvokeUnlockChanged();
  InvokeUnlockLevelChanged();
}

void MachineGroupData::SavePersistentData(Corvane::PersistentData& data) {
  data.Set("isUnlocked", isUnlocked_);
  PersistentDataHelper::SaveList(data, "machines", machineDatas);
}

void MachineGroupData::LoadPersistentData(Corvane::PersistentData& data) {
  isUnlocked_ = data.Get<bool>("isUnlocked", preUnlocked);
  PersistentDataHelper::LoadList(data, "machines", machineDatas);
}
