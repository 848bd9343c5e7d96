#pragma once
#include "app/life/WorldSub.h"

class AMachineGroup;
class Indoor;

/// The base of what stands in the factory.
class IndoorSub : public WorldSub {
 public:
  /// On its object or above it, or null.
  ::Indoor* Indoor() const;

 private:
  mutable engine::Ref<::Indoor> indoor_;
};

/// The base of what belongs to a group of machines.
class MachineGroupSub : public IndoorSub {
 public:
  AMachineGroup* MachineGroup() const;

 private:
  mutable engine::Ref<AMachineGroup> group_;
};
