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
  std::int32_t Target() const { return IsKnown() ? config.ownXLevelYCount : 0; }
  /// Nobody can do what an unknown type asks for.
  bool IsReached() const { return IsKnown() && Count() >= Target(); }
  const engine::Type& MissionType() const override;
  bool IsInstantlyCompletable() const override { return IsReached(); }
  void Wakeup(MissionManager* manager) override;
  void Shutdown() override;

 private:
  bool IsKnown() const { return config.type == SupType::OwnXLevelY; }
  void OnSupervisorUpgraded() { OnSupervisorChanged(); }
};

class SupervisorMission : public AMission {
  DESCRIBED(SupervisorMission, AMission)

 public:
  const SupervisorMissionPlan& SupervisorPlan() const {
    return static_cast<const SupervisorMissionPlan&>(*Plan());
  }
  SecuredDouble CurrentValue() const override { return SupervisorPlan().Count(); }
  SecuredDouble TargetValue() const override { return SupervisorPlan().Target(); }
  bool IsCompletable() const override { return SupervisorPlan().IsReached(); }
  std::string ExtraDesc1() const override;
  void Shutdown() override;

 protected:
  void Setup() override;
};
