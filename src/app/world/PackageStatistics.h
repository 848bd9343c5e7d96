#pragma once
#include <memory>
#include <vector>

#include "app/world/AStatistics.h"

class PackageStat;

/// Counts the goods of each kind that a world has made. The kinds show the counts of the current world.
class PackageStatistics : public AStatistics {
  DESCRIBED(PackageStatistics, AStatistics)

 public:
  const std::vector<std::shared_ptr<PackageStat>>& Stats() const { return stats_; }

  std::string Key() const override { return "PackageStatistics"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Shutdown() override;
  void RedataReset() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  void OnWorldSwitched();
  std::vector<std::shared_ptr<PackageStat>> stats_;
};
