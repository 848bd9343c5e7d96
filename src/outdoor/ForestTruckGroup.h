#pragma once
#include "outdoor/ANodeVehicleGroup.h"
#include "outdoor/AVehicleGroupData.h"

class Outdoor;

/// The trucks between the forests and the factory.
class ForestTruckGroup : public ANodeVehicleGroup, public Corvane::ISheetDataProvider {
  DESCRIBED(ForestTruckGroup, ANodeVehicleGroup, Corvane::ISheetDataProvider)

 public:
  ::Outdoor* Outdoor() const;
  NodeTargetType TargetType() const override { return NodeTargetType::ForestTrucks; }
  Corvane::ISheetDataProvider* FinalProvider() override { return GetData(); }
  std::shared_ptr<Corvane::ISheetData> SheetData() override { return GetData()->SheetData(); }

 protected:
  AVehicleGroupData* GetData() const override;
  void SpawnUpgradeFX(ANodeVehicle& vehicle) override;

 private:
  mutable engine::Ref<::Outdoor> outdoor_;
};
