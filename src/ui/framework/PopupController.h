#pragma once
#include "engine/object/Static.h"

namespace Corvane {

/// Opens popups. There are none yet: it only keeps what it is asked for.
class PopupController {
 public:
  static PopupController& Instance() { return engine::Static<PopupController>(); }
  void ShowQuitGamePopup() { ++quitGamePopups; }
  int quitGamePopups = 0;  // how often
};

}  // namespace Corvane
