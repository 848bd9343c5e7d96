#include "factory/machines/MachineStatistics.h"

#include <algorithm>

#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/PackageMapping.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"
#include "model/idle/MachineParameters.h"
#include "ui/framework/SubViewList.h"

using Corvane::Idle::IParameter;

DESCRIBE(MachineGroupStatisticsData) {
  type.Property<&MachineGroupStatisticsData::Group>("Group");
  type.Property<&MachineGroupStatisticsData::IsChain>("IsChain");
  type.Property<&MachineGroupStatisticsData::Machines>("Machines");
  type.Property<&MachineGroupStatisticsData::Unlocked>("Unlocked");
  type.Property<&MachineGroupStatisticsData::EnableConnection_1>("EnableConnection_1");
  type.Property<&MachineGroupStatisticsData::EnableConnection_2>("EnableConnection_2");
  type.Property<&MachineGroupStatisticsData::UnlockedMachineCount>("UnlockedMachineCount");
  type.Property<&MachineGroupStatisticsData::Best>("Best");
  type.Property<&MachineGroupStatisticsData::Worst>("Worst");
  type.Property<&MachineGroupStatisticsData::LastUnlocked>("LastUnlocked");
  type.Property<&MachineGroupStatisticsData::OutputPackageMapping>("OutputPackageMapping");
  type.Property<&MachineGroupStatisticsData::Productivity>("Productivity");
  type.Property<&MachineGroupStatisticsData::Income>("Income");
  type.Property<&MachineGroupStatisticsData::MachineViewDatas>("MachineViewDatas");
}
DESCRIBE(MachineStatisticsData) {
  type.Property<&MachineStatisticsData::Machine>("Machine");
  type.Property<&MachineStatisticsData::Best>("Best");
  type.Property<&MachineStatisticsData::Worst>("Worst");
  type.Property<&MachineStatisticsData::ProcessDuration>("ProcessDuration");
  type.Property<&MachineStatisticsData::ProcessDurationPerProduct>("ProcessDurationPerProduct");
  type.Property<&MachineStatisticsData::ProcessDurationWholeLog>("ProcessDurationWholeLog");
  type.Property<&MachineStatisticsData::Income>("Income");
}

MachineGroupStatisticsData::MachineGroupStatisticsData(MachineGroupData* group) : group_(group) {
  if (group) machines_ = group->machineDatas;
}

bool MachineGroupStatisticsData::IsChain() const { return dynamic_cast<MachineChainData*>(group_); }
bool MachineGroupStatisticsData::Unlocked() const { return group_ && group_->First()->isUnlocked(); }

bool MachineGroupStatisticsData::IsConnected(std::size_t machine) const {
  return IsChain() && machine < machines_.size() && machines_[machine]->isUnlocked();
}

std::int32_t MachineGroupStatisticsData::UnlockedMachineCount() const {
  return group_ ? static_cast<std::int32_t>(WorldExtensions::UnlockedMainMachines(*group_->World()).size())
                : 0;
}
MachineData* MachineGroupStatisticsData::Best() const {
  return UnlockedMachineCount() < 2 ? nullptr : WorldExtensions::MachinesByIncome(*group_->World()).back();
}
MachineData* MachineGroupStatisticsData::Worst() const {
  return UnlockedMachineCount() < 2 ? nullptr : WorldExtensions::MachinesByIncome(*group_->World()).front();
}

MachineData* MachineGroupStatisticsData::LastUnlocked() const {
  if (!group_) return nullptr;
  const auto last = std::find_if(machines_.rbegin(), machines_.rend(),
                                 [](const auto& machine) { return machine->isUnlocked(); });
  return last == machines_.rend() ? group_->First() : last->Get();
}
PackageMapping* MachineGroupStatisticsData::OutputPackageMapping() const {
  return group_ ? LastUnlocked()->outputPackageMapping.Get() : nullptr;
}
IParameter* MachineGroupStatisticsData::Productivity() const {
  if (!group_) return nullptr;
  return IsChain() ? LastUnlocked()->parameters->ProcessDurationPerProduct()
                   : group_->parameters->PerLogProcessDuration();
}
IParameter* MachineGroupStatisticsData::Income() const {
  return group_ ? group_->parameters->ProcessEarning() : nullptr;
}

std::shared_ptr<Corvane::ISubViewListData> MachineGroupStatisticsData::MachineViewDatas() const {
  const MachineData *worst = Worst(), *best = Best();
  std::vector<std::shared_ptr<MachineStatisticsData>> machines;
  for (const auto& machine : machines_) {
    machines.push_back(
        engine::Make<MachineStatisticsData>(*machine, machine.Get() == worst, machine.Get() == best));
  }
  return engine::Make<Corvane::SimpleSubViewListData<MachineStatisticsData>>(machines);
}

IParameter* MachineStatisticsData::ProcessDuration() const { return machine_.parameters->ProcessDuration(); }
IParameter* MachineStatisticsData::ProcessDurationPerProduct() const {
  return machine_.parameters->ProcessDurationPerProduct();
}
IParameter* MachineStatisticsData::ProcessDurationWholeLog() const {
  return machine_.parameters->ProcessDurationWholeLog();
}
IParameter* MachineStatisticsData::Income() const { return machine_.parameters->ProcessEarning(); }
