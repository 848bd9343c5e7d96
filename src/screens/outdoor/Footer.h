#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "ui/framework/sheets/ISheetData.h"

/// The button at the lower edge of the screen that leads to the forests of the current world.
class Footer : public engine::Component, public Corvane::ISheetDataProvider {
  DESCRIBED(Footer, engine::Component, Corvane::ISheetDataProvider)

 public:
  engine::WiredEvent<> OnOpen, OnClose;  // the forests show from now on, or no more

  std::shared_ptr<Corvane::ISheetData> SheetData() override;
  /// Opens their sheet, or closes it.
  void Toggle();

  void OnStart() override;

 private:
  void SetShowing(bool showing);
  void OnSheetShown(Corvane::ISheetData& data) { SetShowing(data.Identifier() == this); }
  void OnSheetDismissed() { SetShowing(false); }

  bool isShowing_ = false;
};
