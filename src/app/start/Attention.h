#pragma once
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <memory>

#include "ui/framework/popups/Popup.h"

namespace Corvane {
class ISheetData;
}

/// Whether the player would miss any picture: he has just touched something, a sheet or popup has opened or
/// closed, or the camera travels.
class Attention : public engine::Object {
 public:
  Attention();
  /// To be asked in each frame.
  bool Lasts();

 private:
  void OnPopup(Corvane::Popup& popup, Corvane::Popup::Moment moment);
  void FollowTouches();
  void FollowSheets();
  void FollowCameras();

  bool isDrawn_ = true;  // to something, since it was last asked
  double since_ = 0;
  glm::vec2 pointer_{0};
  std::shared_ptr<Corvane::ISheetData> sheet_;
  glm::mat4 view_{0};
};
