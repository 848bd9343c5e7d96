#include "factory/machines/Machine.h"

#include "app/world/World.h"
#include "app/world/WorldStatistics.h"
#include "commerce/orders/AliveSupervisor.h"
#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "factory/logistics/AStorage.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/PackageMapping.h"
#include "factory/logistics/PackageStat.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGeneration.h"
#include "factory/machines/MachineGenerations.h"
#include "factory/machines/MachineProcessingRewardGiver.h"
#include "factory/machines/MachineProcessor.h"
#include "factory/machines/MachineSheetData.h"
#include "model/idle/Upgradable.h"
#include "ui/framework/ScriptableCondition.h"
#include "utility/core/Lookups.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(Machine) {
  type.Field<&Machine::src>("src");
  type.Field<&Machine::dst>("dst");
  type.Property<&Machine::MachineData>("MachineData");
}

namespace {
// What views can bind to, one bit each.
enum Change : std::int32_t {
  kStatic = 1,
  kUpgrade = 2,
  kUnlockable = 4,
  kSupervisor = 8,
  kGround = 16,
  kAll = -1
};
}  // namespace

const std::vector<std::string>& Machine::BindingFilters() const {
  static const std::vector<std::string> filters{"static", "upgrade", "unlockable", "supervisor", "ground"};
  return filters;
}
engine::Value Machine::GetData() const { return const_cast<Machine*>(this); }

const IMachineData* Machine::Data() const { return data_.Get(); }
IStorage* Machine::Src() const { return src.Get(); }
IStorage* Machine::Dst() const { return dst.Get(); }
MachineGenerations* Machine::Generations() const { return AutoGetAndCache(this, generations_, true); }

// ---- setting up

void Machine::Setup(::MachineData* data) {
  StopWorks();
  SetupMachineData(data);
  SetupGenerations();
  if (data) TriggerChanged(kAll);
  ToggleStorages(false);
  RefreshActive();
}

std::shared_ptr<Corvane::ISheetData> Machine::SheetData() {
  if (!data_) return nullptr;
  if (data_->IsPreprocess()) return engine::Make<Corvane::PeelingSheetData>(*this);
  return engine::Make<Corvane::MachineSheetData>(*this);
}

void Machine::SetupMachineData(::MachineData* data) {
  Listen(false);
  data_ = data;
  isActive_ = false;
  rewardGiver_ = Owner().Get<MachineProcessingRewardGiver>();
  processor_ = Owner().Get<MachineProcessor>();
  if (!data) return;
  data->SetSheetDataProvider(this);
  awaitsUnlock_ = !data->Unlockable();
  if (src) src->Setup(data->inputStorage.Get());
  if (dst) dst->Setup(data->outputStorage.Get());
  Listen(true);
  if (auto* figure = Owner().GetInChildren<AliveSupervisor>(true)) figure->SetSupervisor(data->Supervisor());
  if (rewardGiver_) rewardGiver_->Setup(data, WorldData());
  if (!processor_) return;
  processor_->Setup(data, Src(), Dst());
  processor_->CreatePackagesFromData();
}

void Machine::Listen(bool listen) {
  using Self = Machine;
  if (!data_) return;
  Follow<&Self::OnEvolve>(data_->OnEvolve, this, listen);
  Follow<&Self::OnProcessDurationChanged>(data_->processDurationUpgrade->OnChanged, this, listen);
  for (const auto& condition : {data_->unlockCondition, data_->showGroundCondition}) {
    if (condition) Follow<&Self::OnConditionChanged>(condition->Changed, this, listen);
  }
  Follow<&Self::RefreshActive>(data_->OnActiveChanged, this, listen);
  Follow<&Self::OnUnlockChanged>(data_->OnUnlockChanged, this, listen);
  Follow<&Self::OnSupervisorChanged>(data_->OnSupervisorChanged, this, listen);
  if (processor_) Follow<&Self::OnPackageOutput>(processor_->OnPackageOutput, this, listen);
}

void Machine::SetupGenerations() {
  if (!data_) return;
  Generations()->SetDynamicGenerations(data_->Generations());
  Generations()->Setup();
}

void Machine::SetSrcStorage(IStorage* storage) {
  if (processor_) processor_->SetStorages(storage, Dst());
}

void Machine::ToggleStorages(bool visible) {
  if (src) src->Owner().SetActive(visible);
  if (dst) dst->Owner().SetActive(visible);
}

void Machine::OnWorldShutdown() {
  Listen(false);
  StopWorks();
  if (MachineGeneration* works = data_ ? data_->CurrentGen() : nullptr) works->Owner().SetActive(false);
}

// ---- its works

void Machine::StopWorks() {
  if (MachineGeneration* works = data_ ? data_->CurrentGen() : nullptr) {
    works->OnStop();
    works->RevertPackages();
  }
}

void Machine::RefreshActive() {
  if (data_ && isActive_ != data_->IsActive()) {
    isActive_ = data_->IsActive();
    if (isActive_) {
      UpdateEvolveGeneration();
      StartCurrentGen();
      ToggleStorages(true);
    } else if (MachineGeneration* works = data_->CurrentGen()) {
      works->OnStop();
    }
  }
  TriggerChanged(kGround);
}

bool Machine::UpdateEvolveGeneration() {
  awaitsShow_ = !Owner().IsActive();
  if (awaitsShow_) return false;
  const std::int32_t index = data_->IsActive() ? data_->EvolveIndex() : -1;
  StopWorks();
  // What lies in the machine must not end with its old works.
  if (processor_) {
    for (IPackage* package : processor_->Packages()) package->Transform().SetParent(&Owner());
  }
  Generations()->ClearGeneration();
  Generations()->SetDynamicGenerations(data_->Generations());
  MachineGeneration* works = Generations()->SpawnGeneration(index);
  data_->SetCurrentGen(works);
  if (!works) {
    AwaitGeneration(index);
    return false;
  }
  data_->ReleaseGenerationAsset(index);
  works->Setup(processor_.Get(), data_.Get(), rewardGiver_.Get());
  works->OnInitialize();
  return true;
}

/// The works of earlier stages were released. A machine that falls back to one has it loaded again.
void Machine::AwaitGeneration(std::int32_t index) {
  if (data_->generationsSelector.empty()) return;
  AssetEntry* entry = ElbrinExtra::GetClamped(data_->generationsSelector, index).Entry();
  if (!entry || !entry->addressable || entry->Loaded()) return;
  if (awaited_) awaited_->OnLoaded.Remove<&Machine::OnGenerationLoaded>(this);
  awaited_ = entry;
  entry->OnLoaded.Set<&Machine::OnGenerationLoaded>(this);
  entry->Load();
}

void Machine::OnGenerationLoaded(AssetEntry* entry, bool isLoaded) {
  if (!isLoaded) return;
  entry->OnLoaded.Remove<&Machine::OnGenerationLoaded>(this);
  awaited_ = nullptr;
  if (data_ && data_->IsActive() && !data_->CurrentGen() && UpdateEvolveGeneration()) StartCurrentGen();
}

void Machine::StartCurrentGen() {
  MachineGeneration* works = data_->CurrentGen();
  if (!works) return;
  if (processor_) {
    for (IPackage* package : std::vector(processor_->Packages())) {
      package->Transform().SetActive(true);
      works->OnPackageInput(*package, -1);
    }
  }
  works->OnStartWork();
}

void Machine::OnFrame() {
  if (awaitsShow_ && data_ && data_->IsActive() && UpdateEvolveGeneration()) StartCurrentGen();
  if (MachineGeneration* works = data_ ? data_->CurrentGen() : nullptr) {
    works->OnUpdate(engine::Time().delta);
  }
}

// ---- what the model tells

void Machine::OnEvolve() {
  if (!UpdateEvolveGeneration()) return;
  OnEvolveSuccess();
  StartCurrentGen();
}

void Machine::OnProcessDurationChanged(Corvane::Idle::Upgradable& /*upgradable*/) {
  if (MachineGeneration* works = data_->CurrentGen()) works->UpdateSpeed();
}

void Machine::OnPackageOutput(IPackage& /*package*/) {
  const PackageMapping* output = data_->outputPackageMapping.Get();
  if (output && output->Stat()) output->Stat()->AddProduced(1);
  WorldStatistics* statistics = data_->World() ? data_->World()->Statistics() : nullptr;
  if (data_->contributeToStatistics && statistics) statistics->OnPkgProduced(1);
}

void Machine::OnConditionChanged(ICondition& condition) {
  TriggerChanged(kUpgrade);
  TriggerChanged(kGround);
  if (awaitsUnlock_ || &condition == data_->showGroundCondition.Get()) TriggerChanged(kUnlockable);
}
void Machine::OnUnlockChanged() { TriggerChanged(kUpgrade); }
void Machine::OnSupervisorChanged(::Supervisor* /*supervisor*/) { TriggerChanged(kSupervisor); }

Machine* MachineSub::Machine() const { return AutoGetParentAndCache(this, machine_, true); }
