#pragma once
#include "progression/missions/AMission.h"

class MachineData;

/// Asks for a machine, for one of its levels, or for new works.
class MachineMissionPlan : public AMissionPlan {
  DESCRIBED(MachineMissionPlan, AMissionPlan)

 public:
  enum class InfoType : std::int32_t { Unlock = 0, Level = 10, Evolve = 20 };
  friend DESCRIBED_ENUM(InfoType, Unlock, Level, Evolve);
  struct Config {
    DESCRIBED(Config)
    InfoType type = InfoType::Unlock;
    std::int32_t level = 20, evolveIndex = 0;
  };
  engine::Ref<MachineData> machine;
  Config config;
  engine::Event<> OnMachineChanged;

  std::int32_t Measure() const;
  std::int32_t Target() const;
  const engine::Type& MissionType() const override;
  bool IsInstantlyCompletable() const override { return Measure() >= Target(); }
  void Wakeup(MissionManager* manager) override;
  void Shutdown() override;

 private:
  void OnMachineValueChanged(int category, double value);
};

class MachineMission : public AMission {
  DESCRIBED(MachineMission, AMission)

 public:
  const MachineMissionPlan& MachinePlan() const { return static_cast<const MachineMissionPlan&>(*Plan()); }
  SecuredDouble CurrentValue() const override { return MachinePlan().Measure(); }
  SecuredDouble TargetValue() const override { return MachinePlan().Target(); }
  bool IsCompletable() const override { return CurrentValue() >= TargetValue(); }
  std::string ExtraDesc1() const override;
  void Shutdown() override;

 protected:
  void Setup() override;
};
