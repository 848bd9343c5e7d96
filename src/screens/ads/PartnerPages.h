#pragma once
#include "ui/framework/popups/Popup.h"

/// What the publisher keeps of the player, and what leaves this machine.
class PolicyPage : public Corvane::Popup {
  DESCRIBED(PolicyPage, Corvane::Popup)
};

/// On what terms he lets others play.
class AgreementPage : public Corvane::Popup {
  DESCRIBED(AgreementPage, Corvane::Popup)
};
