#pragma once
#include "ui/framework/popups/Popup.h"

/// Asks whether the player really wants to leave the game.
class QuitGamePopup : public Corvane::Popup {
  DESCRIBED(QuitGamePopup, Corvane::Popup)

 public:
  void QuitGame();
  void No() { Dismiss(true); }
};
