#pragma once
#include <functional>

#include "ui/framework/popups/Popup.h"

/// Asks whether the player really gives up a house.
class CancelBuildNoticePopup : public Corvane::Popup {
  DESCRIBED(CancelBuildNoticePopup, Corvane::Popup)

 public:
  /// What it is opened with: who hears the answer, once. Whoever leaves it with the back key gives none.
  struct Question : engine::Object {
    explicit Question(std::function<void(bool)> answer) : onInteraction(std::move(answer)) {}
    std::function<void(bool isSure)> onInteraction;
  };

  void OnYesPressed() { Answer(true); }
  void OnNoPressed() { Answer(false); }

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;

 private:
  void Answer(bool isSure);

  std::function<void(bool)> onInteraction_;
};
