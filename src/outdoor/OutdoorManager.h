#pragma once
#include <vector>

#include "app/world/AParentManager.h"
#include "app/world/IProducer.h"
#include "ui/framework/IValueTrigger.h"
#include "ui/framework/sheets/ISheetData.h"

class AWorkerGroupData;
class ChopperGroupData;
class ForestGroupData;
class ForestTruckGroupData;
class OutdoorParameters;
class PlanterGroupData;

/// All of a world that lies outside the factory, where the logs come from.
class OutdoorManager : public AParentManager,
                       public IProducer,
                       public IValueTrigger,
                       public Corvane::ISheetDataProvider {
  DESCRIBED(OutdoorManager, AParentManager, IProducer, IValueTrigger, Corvane::ISheetDataProvider)

 public:
  engine::Ref<::ForestGroupData> forestGroupData;
  engine::Ref<::ForestTruckGroupData> forestTruckGroupData;
  engine::Ref<::ChopperGroupData> chopperGroupData;
  engine::Ref<::PlanterGroupData> planterGroupData;
  engine::Ref<PackageMapping> logMapping;
  engine::Ref<OutdoorParameters> parameters;

  ::ForestGroupData* ForestGroupData() const { return forestGroupData.Get(); }
  ::ForestTruckGroupData* ForestTruckGroupData() const { return forestTruckGroupData.Get(); }
  ::ChopperGroupData* ChopperGroupData() const { return chopperGroupData.Get(); }
  ::PlanterGroupData* PlanterGroupData() const { return planterGroupData.Get(); }
  PackageMapping* LogMapping() const { return logMapping.Get(); }
  OutdoorParameters* Parameters() const { return parameters.Get(); }

  /// Of its people.
  std::shared_ptr<Corvane::ISheetData> SheetData() override;

  std::string Key() const override { return "OutdoorManager"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Shutdown() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

  // As many logs as anybody wants.
  double OutputCountMultiplier() const override { return 1; }
  double SelfProduction() const override { return 1; }
  double SelfValueMult() const override { return 1; }
  bool IsProducerAvailable() const override { return true; }
  PackageMapping* ProductionPackageMapping() const override { return logMapping.Get(); }

  /// What conditions can wait for: how many are hired.
  enum Category { kWorkers, kChoppers, kPlanters };
  std::vector<std::string> CategoryNames() const override { return {"Workers", "Choppers", "Planters"}; }
  double GetCategoryValue(int category) const override;
  void ValueTrigger(int category) { ValueChanged(category, GetCategoryValue(category)); }
  void ValueTrigger_Chopper();
  void ValueTrigger_Planter();

 private:
  std::vector<AWorldManager*> Children() const override;
  Corvane::Idle::Parameters* ParameterSet() const override;
  void OnChopperHired(AWorkerGroupData* /*group*/) { ValueTrigger_Chopper(); }
  void OnPlanterHired(AWorkerGroupData* /*group*/) { ValueTrigger_Planter(); }
};
