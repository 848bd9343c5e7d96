#include "app/world/PackageStatistics.h"

#include "app/world/Universe.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/PackageMapping.h"
#include "factory/logistics/PackageMappingResources.h"
#include "factory/logistics/PackageStat.h"
#include "services/persistence/PersistentData.h"
#include "services/persistence/PersistentDataHelper.h"

using Corvane::Idle::Universe;

DESCRIBE(PackageStatistics) {}

void PackageStatistics::Wakeup(Corvane::Idle::World* world) {
  AStatistics::Wakeup(world);
  stats_.clear();
  if (const auto* kinds = PackageMappingResources::Instance()) {
    for (const auto& mapping : kinds->mappings) stats_.push_back(engine::Make<PackageStat>(*mapping));
  }
  if (Universe* universe = Universe::Instance()) {
    universe->OnWorldSwitched.Set<&PackageStatistics::OnWorldSwitched>(this);
  }
}

void PackageStatistics::Shutdown() {
  if (Universe* universe = Universe::Instance()) {
    universe->OnWorldSwitched.Remove<&PackageStatistics::OnWorldSwitched>(this);
  }
}

void PackageStatistics::OnWorldSwitched() {
  if (Universe::Instance()->Current() != World()) return;
  for (const auto& stat : stats_) stat->Mapping()->SetStat(stat.get());
}

void PackageStatistics::RedataReset() {
  for (const auto& stat : stats_) stat->LiveDataReset();
}
void PackageStatistics::SavePersistentData(Corvane::PersistentData& data) {
  for (const auto& stat : stats_) data.Store(*stat);
}
void PackageStatistics::LoadPersistentData(Corvane::PersistentData& data) {
  for (const auto& stat : stats_) PersistentDataHelper::LoadPart(data, *stat);
}
