#pragma once
#include "ui/framework/popups/Popup.h"

namespace engine {
class SceneLoad;
}

/// Says that only a newer version can be played. It is opened with the scene of the game, which waits.
class UpdatePopup : public Corvane::Popup {
  DESCRIBED(UpdatePopup, Corvane::Popup)

 public:
  /// Opens the page where the newer version is.
  void Go();
  /// Lets those in who know how, without the update.
  void OnPattern();

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;

 private:
  std::shared_ptr<engine::SceneLoad> game_;
};
