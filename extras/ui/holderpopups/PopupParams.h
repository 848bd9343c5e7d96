#pragma once
#include "engine/reflect/Value.h"

namespace ElbrinExtra::UI {

class APopup;

// How a popup comes and goes. `instantly` means without animation.

struct PopupPauseParams {
  bool instantly = false;
};
struct PopupResumeParams {
  bool instantly = false;
};
struct PopupOpenParams {
  bool instantly = false;
  bool closeCurrent = false;       // the one that was on top
  bool overlayCurrent = false;     // leave that one as it is: neither closed nor paused
  bool keepAtBelow = false;        // stay where it is among the others
  PopupPauseParams pauseParams{};  // for the one that was on top
};
struct PopupCloseParams {
  bool instantly = false;
  PopupResumeParams resumeParams{};  // for the one that comes back on top
};

/// What a popup is opened with.
struct PopupOpenData {
  engine::Value genericObject;
  PopupOpenData() = default;
  PopupOpenData(engine::Object* object) : genericObject(object) {}  // NOLINT: any object is data
};

/// Where an instance comes from, and how many were made of that before it.
struct PopupInstanceInfo {
  engine::Ref<APopup> popupTemplate;
  std::int32_t index = 0;
};

}  // namespace ElbrinExtra::UI
