#pragma once
#include <glm/vec2.hpp>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "utility/core/RectPivot.h"

namespace engine {
class ScrollRect;
}

namespace ElbrinExtra {

/// Turns the pages of a scroll view, which stands on its object or above it: the children of its content.
class ScrollShifter : public engine::Component {
  DESCRIBED(ScrollShifter, engine::Component)

 public:
  struct ConfigBase {
    DESCRIBED(ConfigBase)
    std::int32_t startIndex = 0;
    bool restartOnAwake = true, restartOnEnable = true;
    RectPivot itemPivot = RectPivot::Center, scrollPivot = RectPivot::Center;  // these two lie on each other
    bool shiftBySpeed = true;  // or each time within `shiftDuration`
    float shiftSpeed = 1.5f;   // parts of the whole way in a second
    float shiftDuration = 0.25f;
    glm::ivec2 indexPadding{0};  // so many at the start and at the end are no pages
  };
  struct ConfigEvents {
    DESCRIBED(ConfigEvents)
    engine::WiredEvent<bool> onStateChanged_ShiftNext, onStateChanged_ShiftPrev;  // whether it can
  };

  ConfigBase& BaseConfig() { return baseConfig_; }
  ConfigEvents& EventsConfig() { return eventsConfig_; }
  engine::ScrollRect* Scroll() const;
  int CurrentIndex() const { return currentIndex_; }
  bool CanShiftNext() const { return canShiftNext_; }
  bool CanShiftPrev() const { return canShiftPrev_; }
  bool IsControllingScroll() const { return isControllingScroll_; }
  std::uint32_t LastScrollControllingFrame() const { return lastScrollControllingFrame_; }
  bool IsCurrentFrameControllingScroll() const;

  void ShiftNext() { Shift(1); }
  void ShiftPrev() { Shift(-1); }
  void Shift(int delta) { DoScroll(currentIndex_ + delta, false); }
  void ShiftTo(int index) { DoScroll(index, false); }
  // The same at once.
  void JumpNext() { Jump(1); }
  void JumpPrev() { Jump(-1); }
  void Jump(int delta) { DoScroll(currentIndex_ + delta, true); }
  void JumpTo(int index) { DoScroll(index, true); }
  void StopScroll();
  /// `force` tells the states also when they are the same. While it moves itself (`onControl`), only the
  /// index counts, not where the scroll view is.
  void RefreshState(bool force, bool onControl);

  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void DoScroll(int index, bool instant);
  void MoveTo(glm::vec2 position, bool instant);
  void Control(glm::vec2 position);
  void Follow(glm::vec2 position);

  ConfigBase baseConfig_;
  ConfigEvents eventsConfig_;
  mutable engine::Ref<engine::ScrollRect> scroll_;
  std::int32_t currentIndex_ = 0;
  bool canShiftNext_ = false, canShiftPrev_ = false, isControllingScroll_ = false;
  std::uint32_t lastScrollControllingFrame_ = 0;
};

}  // namespace ElbrinExtra
