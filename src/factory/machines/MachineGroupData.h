#pragma once
#include <vector>

#include "app/world/AWorldManager.h"
#include "engine/object/Event.h"

class MachineData;
namespace Corvane::Idle {
class Parameters;
}

/// Machines of one kind, which are bought one after the other.
class MachineGroupData : public AWorldManager {
  DESCRIBED(MachineGroupData, AWorldManager)

 public:
  std::string guid;
  std::vector<engine::Ref<MachineData>> machineDatas;
  bool preUnlocked = true;
  engine::Ref<Corvane::Idle::Parameters> parameters;

  bool IsUnlocked() const { return isUnlocked_; }
  void Unlock();
  /// The first machine that is not; nothing once all are.
  void UnlockNext();
  engine::Event<> OnUnlockChanged;

  std::string Key() const override { return "MachineGroupData" + guid; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  bool isUnlocked_ = false;
};

/// Machines that each work on what the one before has made.
class MachineChainData : public MachineGroupData {
  DESCRIBED(MachineChainData, MachineGroupData)

 public:
  std::string Key() const override { return "MachineChainData" + guid; }
  /// The machine from which its goods come; null when it has none that runs.
  MachineData* OutputMachineData() const;
};
