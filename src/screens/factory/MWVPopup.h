#pragma once
#include "ui/framework/popups/Popup.h"

/// Machines, workers and vehicles, each on a page of its own: a UITabGroup on it or below knows which one
/// shows.
class MWVPopup : public Corvane::Popup {
  DESCRIBED(MWVPopup, Corvane::Popup)
};
