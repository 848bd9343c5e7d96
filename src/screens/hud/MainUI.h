#pragma once
#include <vector>

#include "screens/hud/MainUILayer.h"

/// The parts of what lies around the yard. Screens can send them away, and call them back.
class MainUI : public engine::Component {
  DESCRIBED(MainUI, engine::Component)

 public:
  enum class Layers : std::int32_t { HEADER = 1, TOP = 2, LEFT = 4, RIGHT = 8, BOTTOM = 16, ALL = 32 };
  friend DESCRIBED_FLAGS(Layers, HEADER, TOP, LEFT, RIGHT, BOTTOM, ALL)

      engine::Ref<MainUILayer> header,
      top, left, right, bottom;

  /// Of the last toggle.
  Layers ActiveLayers() const { return activeLayers_; }
  /// A layer that shows already comes in once more.
  void ToggleLayers(Layers layers, bool state);

  bool AllState() const { return allState_; }
  void SetAllState(bool state);

  // All but the header: they show while more have asked to show them than to hide them.
  bool ExceptHeaderState() const { return exceptHeaderState_ > 0; }
  void SetExceptHeaderState(bool state);
  /// Each caller counts once. They come back when all have called them back.
  void ToggleHideAllExceptHeader(std::int32_t id);
  void ToggleShowAllExceptHeader(std::int32_t id);
  /// Those who hide them now.
  const std::vector<std::int32_t>& WhoCalledMeLastTime() const { return hiders_; }

 private:
  Layers activeLayers_{};
  bool allState_ = true;
  int exceptHeaderState_ = 1;
  std::vector<std::int32_t> hiders_;
};

constexpr MainUI::Layers operator|(MainUI::Layers a, MainUI::Layers b) {
  return static_cast<MainUI::Layers>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
