#pragma once
#include "ui/framework/popups/Popup.h"

/// Machines, workers and vehicles, each on a page of its own: a UITabGroup on it or below knows which one
/// shows. It opens where an arrow leads, with those for whom others wait, or else with the machines; or with
/// a group of vehicles, whose card it shows.
class MWVPopup : public Corvane::Popup {
  DESCRIBED(MWVPopup, Corvane::Popup)

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
};
