#pragma once
#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"
#include "ui/framework/sheets/ISheetData.h"

class ChopperGroup;
class ForestGroup;
class ForestTruckGroup;
class OutdoorManager;
class PlanterGroup;

/// The forests of a world's scene, with all who work there.
class Outdoor : public WorldSub, public Corvane::ISheetDataProvider {
  DESCRIBED(Outdoor, engine::Component, Corvane::ISheetDataProvider)

 public:
  /// Null outside a world.
  OutdoorManager* Data() const;
  Corvane::ISheetDataProvider* FinalProvider() override;
  std::shared_ptr<Corvane::ISheetData> SheetData() override;

  // Its parts, also those that are inactive; null for what it does not have.
  ::ForestGroup* ForestGroup() const;
  ::ChopperGroup* ChopperGroup() const;
  ::PlanterGroup* PlanterGroup() const;
  ::ForestTruckGroup* ForestTruckGroup() const;

 private:
  mutable engine::Ref<::ForestGroup> forestGroup_;
  mutable engine::Ref<::ChopperGroup> chopperGroup_;
  mutable engine::Ref<::PlanterGroup> planterGroup_;
  mutable engine::Ref<::ForestTruckGroup> forestTruckGroup_;
};
