#pragma once
#include "ui/framework/popups/Popup.h"

/// What the player can do next, and what it pays. A MissionListView in it has the missions.
class MissionPopup : public Corvane::Popup {
  DESCRIBED(MissionPopup, Corvane::Popup)
};
