#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "ui/framework/sheets/ISheetData.h"

/// The forests of the current world, for a button at the lower edge of the screen.
class Footer : public engine::Component, public Corvane::ISheetDataProvider {
  DESCRIBED(Footer, engine::Component, Corvane::ISheetDataProvider)

 public:
  std::shared_ptr<Corvane::ISheetData> SheetData() override;
};
