#include "workshop/ConstructionMainScreen.h"

#include "ui/framework/popups/PopupController.h"
#include "ui/framework/switches/UITabGroup.h"
#include "workshop/ConstructionManager.h"

void ConstructionMainScreen::Show(ConstructionManager& manager, std::string_view tab) {
  auto* popups = Corvane::PopupController::Instance();
  const Corvane::Popup* popup = popups ? popups->ShowNamed("ConstructionMainPopup", &manager) : nullptr;
  auto* tabs = popup ? popup->Owner().GetInChildren<ElbrinExtra::UI::UITabGroup>(true) : nullptr;
  if (tabs) tabs->SwitchTab(std::string(tab));
}
