#pragma once
#include "ui/framework/popups/Popup.h"

/// Machines, workers and vehicles, each on a page of its own: a UITabGroup on it or below knows which one
/// shows. Who taps a vehicle opens it with the group of that one, and sees its card.
class MWVPopup : public Corvane::Popup {
  DESCRIBED(MWVPopup, Corvane::Popup)

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
};
