#pragma once
#include <memory>

#include "app/world/AStatistics.h"
#include "utility/core/OrderedMap.h"

class PackageMapping;
class PackageStat;

/// Counts the goods of each kind that a world has made. The kinds show the counts of the current world.
class PackageStatistics : public AStatistics {
  DESCRIBED(PackageStatistics, AStatistics)

 public:
  using Table = OrderedMap<PackageMapping*, std::shared_ptr<PackageStat>>;
  const Table& Stats() const { return stats_; }
  /// A new one for each kind of goods that the world knows.
  void InitStats();
  /// The kinds show these counts.
  void ApplyStats();

  std::string Key() const override { return "PackageStatistics"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Shutdown() override;
  void RedataReset() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  void OnWorldSwitched();
  Table stats_;
};
