#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/object/Event.h"

class MachineChainData;
class MachineData;

/// Machines that are bought one after the other, as they and their views see them.
class IMachineGroupData {
 public:
  virtual ~IMachineGroupData() = default;
  virtual std::string DisplayName() const = 0;
  virtual std::string Description() const = 0;
  virtual std::int32_t Index() const = 0;  // among the chains; 0 for other groups
  virtual bool IsUnlocked() const = 0;
  /// How many of its machines are unlocked.
  virtual std::int32_t UnlockLevel() const = 0;
  engine::Event<> OnUnlockChanged, OnUnlockLevelChanged;
  virtual const std::vector<engine::Ref<MachineData>>& MachineDatas() const = 0;
  virtual MachineData* First() const = 0;
  virtual MachineData* Last() const = 0;
  virtual MachineData* LastNavigable() const = 0;
  virtual MachineChainData* Next() const = 0;  // neighbours that sheets lead to, or null
  virtual void SetNext(MachineChainData* next) = 0;
  virtual MachineChainData* Previous() const = 0;
  virtual void SetPrevious(MachineChainData* previous) = 0;
  virtual void Unlock() = 0;
  /// The first machine that is not unlocked; null once all are.
  virtual MachineData* NextLocked() const = 0;
  /// Unlocks that one.
  virtual void UnlockNext() = 0;
  /// All machines are as they were at the beginning, the group stays as it is.
  virtual void UnlockReset() = 0;
};
