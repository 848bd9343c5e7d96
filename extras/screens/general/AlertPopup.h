#pragma once
#include "ui/framework/popups/Popup.h"

namespace Corvane {
class Localizable;
}

/// What an AlertPopup asks; all texts are keys. Without keys for the answers they are yes and no.
struct AlertPopupData : engine::Object {
  std::string titleTextKey, messageTextKey, yesTextKey, noTextKey;
  engine::Callback<bool> onInteraction;  // true for yes
};

/// Asks the player a question with two answers.
class AlertPopup : public Corvane::Popup {
  DESCRIBED(AlertPopup, Corvane::Popup)

 public:
  engine::Ref<Corvane::Localizable> titleLocalize, messageLocalize, yesLocalize, noLocalize;

  const AlertPopupData& Data() const { return *data_; }
  void OnYesPressed() { Answer(true); }
  void OnNoPressed() { Answer(false); }

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;

 private:
  void Answer(bool yes);

  std::shared_ptr<AlertPopupData> data_ = engine::Make<AlertPopupData>();
};
