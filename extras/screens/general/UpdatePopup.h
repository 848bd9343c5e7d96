#pragma once
#include "ui/framework/popups/Popup.h"

/// Says that only a newer version can be played.
class UpdatePopup : public Corvane::Popup {
  DESCRIBED(UpdatePopup, Corvane::Popup)

 public:
  /// Opens the page where the newer version is.
  void Go();
  void OnTapTap() {}
  /// Lets those in who know how, without the update: the scene of the game waits in the Launcher.
  void OnPattern();
};
