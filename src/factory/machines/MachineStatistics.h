#pragma once
#include <memory>
#include <vector>

#include "engine/object/Object.h"
#include "engine/reflect/Type.h"

class MachineData;
class MachineGroupData;
class PackageMapping;
namespace Corvane {
class ISubViewListData;
}
namespace Corvane::Idle {
class IParameter;
}

// What the statistics of the factory show. Views bind the parameters, and so follow them.

/// A row: one group or chain. It is empty for one that the world lacks.
class MachineGroupStatisticsData : public engine::Object {
  DESCRIBED(MachineGroupStatisticsData, engine::Object)

 public:
  explicit MachineGroupStatisticsData(MachineGroupData* group);

  MachineGroupData* Group() const { return group_; }
  bool IsChain() const;
  const std::vector<engine::Ref<MachineData>>& Machines() const { return machines_; }
  bool Unlocked() const;
  // Whether the line goes on behind its first machine, and behind its second.
  bool EnableConnection_1() const { return IsConnected(1); }
  bool EnableConnection_2() const { return IsConnected(2); }
  /// In the whole factory.
  std::int32_t UnlockedMachineCount() const;
  // In the whole factory, by their income; null when there is no choice.
  MachineData* Best() const;
  MachineData* Worst() const;
  MachineData* LastUnlocked() const;
  PackageMapping* OutputPackageMapping() const;
  Corvane::Idle::IParameter* Productivity() const;  // seconds for each product
  Corvane::Idle::IParameter* Income() const;
  /// A MachineStatisticsData for each machine.
  std::shared_ptr<Corvane::ISubViewListData> MachineViewDatas() const;

 private:
  bool IsConnected(std::size_t machine) const;
  MachineGroupData* group_;  // an asset
  std::vector<engine::Ref<MachineData>> machines_;
};

/// A machine in its row.
class MachineStatisticsData : public engine::Object {
  DESCRIBED(MachineStatisticsData, engine::Object)

 public:
  MachineStatisticsData(MachineData& machine, bool worst, bool best)
      : machine_(machine), worst_(worst), best_(best) {}

  MachineData* Machine() const { return &machine_; }
  bool Best() const { return best_; }
  bool Worst() const { return worst_; }
  Corvane::Idle::IParameter* ProcessDuration() const;
  Corvane::Idle::IParameter* ProcessDurationPerProduct() const;
  Corvane::Idle::IParameter* ProcessDurationWholeLog() const;
  Corvane::Idle::IParameter* Income() const;

 private:
  MachineData& machine_;  // an asset
  bool worst_, best_;
};
