#pragma once
#include <vector>

#include "app/world/AWorldManager.h"
#include "app/world/IProducer.h"

class AVehicleGroupData;
class ChopperGroupData;
class ForestGroupData;

/// All of a world that lies outside the factory, where the logs come from.
class OutdoorManager : public AWorldManager, public IProducer {
  DESCRIBED(OutdoorManager, AWorldManager, IProducer)

 public:
  engine::Ref<ForestGroupData> forestGroupData;
  engine::Ref<AVehicleGroupData> forestTruckGroupData;
  engine::Ref<ChopperGroupData> chopperGroupData;
  engine::Ref<PackageMapping> logMapping;

  std::string Key() const override { return "OutdoorManager"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

  // As many logs as anybody wants.
  double OutputCountMultiplier() const override { return 1; }
  double SelfProduction() const override { return 1; }
  double SelfValueMult() const override { return 1; }
  bool IsProducerAvailable() const override { return true; }
  PackageMapping* ProductionPackageMapping() const override { return logMapping.Get(); }

 private:
  /// In the order in which everything reaches them.
  std::vector<AWorldManager*> Children() const;
};
