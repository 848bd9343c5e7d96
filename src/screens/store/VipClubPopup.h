#pragma once
#include "ui/framework/popups/Popup.h"

/// The timber club: what members have, and what they take home every day and every week.
class VipClubPopup : public Corvane::Popup {
  DESCRIBED(VipClubPopup, Corvane::Popup)
};
