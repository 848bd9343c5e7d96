#pragma once
#include "progression/missions/AMission.h"

/// Asks for some supervisors of a level.
class SupervisorMissionPlan : public AMissionPlan {
  DESCRIBED(SupervisorMissionPlan, AMissionPlan)

 public:
  enum class SupType : std::int32_t { OwnXLevelY = 1 };
  friend DESCRIBED_ENUM(SupType, OwnXLevelY);
  struct Config {
    DESCRIBED(Config)
    SupType type = SupType::OwnXLevelY;
    std::int32_t ownXLevelYCount = 1, ownXLevelYLevel = 1;
  };
  Config config;
  engine::Event<> OnSupervisorChanged;

  /// Those who have the level.
  std::int32_t Count() const;
  const engine::Type& MissionType() const override;
  bool IsInstantlyCompletable() const override { return Count() >= config.ownXLevelYCount; }
  void Wakeup(MissionManager* manager) override;
  void Shutdown() override;

 private:
  void OnSupervisorUpgraded() { OnSupervisorChanged(); }
};

class SupervisorMission : public AMission {
  DESCRIBED(SupervisorMission, AMission)

 public:
  const SupervisorMissionPlan& SupervisorPlan() const {
    return static_cast<const SupervisorMissionPlan&>(*Plan());
  }
  SecuredDouble CurrentValue() const override { return SupervisorPlan().Count(); }
  SecuredDouble TargetValue() const override { return SupervisorPlan().config.ownXLevelYCount; }
  bool IsCompletable() const override { return CurrentValue() >= TargetValue(); }
  std::string ExtraDesc1() const override { return std::to_string(SupervisorPlan().config.ownXLevelYLevel); }
  void Shutdown() override;

 protected:
  void Setup() override;
};
