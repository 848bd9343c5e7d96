/*
 * Saves and restores the produced count of one kind of goods, under a key that ends in the kind's
 * id.
 */
#include "factory/logistics/PackageStat.h"

#include "services/persistence/PersistentData.h"

// Two kinds with the same id would share this key.
std::string PackageStat::Key() const { return "PackageProductionStat-" + mapping_->id; }
void PackageStat::SavePersistentData(Corvane::PersistentData& data) {
  data.Set("producedCount", ProducedCount.Value());
}
void PackageStat::LoadPersistentData(Corvane::PersistentData& data) {
  ProducedCount.SetValue(data.Get<std::int64_t>("producedCount", 0));
}
