#pragma once
#include "ui/framework/popups/Popup.h"

/// All forests of the current world.
class ForestPopup : public Corvane::Popup {
  DESCRIBED(ForestPopup, Corvane::Popup)
};
