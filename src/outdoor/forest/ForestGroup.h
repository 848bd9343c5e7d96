#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "outdoor/OutdoorSub.h"
#include "ui/framework/sheets/ISheetData.h"

class ForestGroupData;

/// The forests of the scene. While it is enabled, their trees grow a step every second.
class ForestGroup : public OutdoorSub, public Corvane::ISheetDataProvider {
  DESCRIBED(ForestGroup, engine::Component, Corvane::ISheetDataProvider)

 public:
  const std::vector<engine::Ref<::Forest>>& Forests() const;
  /// Null outside a world.
  ForestGroupData* Data() const;
  void ManualUpdate(float dt);
  std::shared_ptr<Corvane::ISheetData> SheetData() override;

  void OnEnable() override;
  void OnDisable() override { growth_.Stop(); }

 private:
  mutable ElbrinExtra::ObjectExtensions::CachedList<::Forest> forests_;
  engine::RoutineHandle growth_;
};
