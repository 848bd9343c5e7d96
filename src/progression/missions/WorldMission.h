#pragma once
#include "progression/missions/AMission.h"

/// Asks for a new factory.
class WorldMissionPlan : public AMissionPlan {
  DESCRIBED(WorldMissionPlan, AMissionPlan)

 public:
  enum class InfoType : std::int32_t { Prestige = 1 };
  friend DESCRIBED_ENUM(InfoType, Prestige);
  struct Config {
    DESCRIBED(Config)
    InfoType type = InfoType::Prestige;
    std::int32_t prestigeIndex = 1;
  };
  engine::Ref<Corvane::Idle::World> world;
  Config config;
  engine::Event<> OnWorldChanged;

  bool IsReached() const;
  const engine::Type& MissionType() const override;
  bool IsInstantlyCompletable() const override { return IsReached(); }
  void Wakeup(MissionManager* manager) override;
  void Shutdown() override;

 private:
  void OnPrestiged();
};

class WorldMission : public AMission {
  DESCRIBED(WorldMission, AMission)

 public:
  const WorldMissionPlan& WorldPlan() const { return static_cast<const WorldMissionPlan&>(*Plan()); }
  SecuredDouble CurrentValue() const override { return WorldPlan().IsReached(); }
  SecuredDouble TargetValue() const override { return 1; }
  bool IsCompletable() const override { return WorldPlan().IsReached(); }
  std::string ExtraDesc1() const override;
  std::string ExtraDesc2() const override;
  void Shutdown() override;

 protected:
  void Setup() override;
};
