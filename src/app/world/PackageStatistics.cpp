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
  InitStats();
  if (Universe* universe = Universe::Instance()) {
    universe->OnWorldSwitched.Set<&PackageStatistics::OnWorldSwitched>(this);
  }
}

void PackageStatistics::InitStats() {
  stats_.Clear();
  const auto* kinds = PackageMappingResources::Instance();
  if (!kinds) return;
  for (const auto& mapping : kinds->mappings) stats_[mapping.Get()] = engine::Make<PackageStat>(*mapping);
}

void PackageStatistics::Shutdown() {
  if (Universe* universe = Universe::Instance()) {
    universe->OnWorldSwitched.Remove<&PackageStatistics::OnWorldSwitched>(this);
  }
}

void PackageStatistics::OnWorldSwitched() {
  if (Universe::Instance()->Current() == World()) ApplyStats();
}
void PackageStatistics::ApplyStats() {
  for (const auto& [mapping, stat] : stats_) stat->Mapping()->SetStat(stat.get());
}

void PackageStatistics::RedataReset() {
  for (const auto& [mapping, stat] : stats_) stat->LiveDataReset();
}
void PackageStatistics::SavePersistentData(Corvane::PersistentData& data) {
  for (const auto& [mapping, stat] : stats_) data.Store(*stat);
}
void PackageStatistics::LoadPersistentData(Corvane::PersistentData& data) {
  for (const auto& [mapping, stat] : stats_) PersistentDataHelper::LoadPart(data, *stat);
}
