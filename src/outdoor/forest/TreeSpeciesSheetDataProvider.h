#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "ui/framework/sheets/ISheetData.h"

class ForestGroup;

/// Tells of the species that grow in the forests below it.
class TreeSpeciesSheetDataProvider : public engine::Component, public Corvane::ISheetDataProvider {
  DESCRIBED(TreeSpeciesSheetDataProvider, engine::Component, Corvane::ISheetDataProvider)

 public:
  std::shared_ptr<Corvane::ISheetData> SheetData() override;

 private:
  engine::Ref<ForestGroup> forestGroup_;
};
