#pragma once
#include "ui/framework/popups/Popup.h"

/// Machines, workers and vehicles, each on a page of its own.
class MWVPopup : public Corvane::Popup {
  DESCRIBED(MWVPopup, Corvane::Popup)
};
