#pragma once
#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/WiredEvent.h"

/// Does something for those who know that it is there and tap it quickly several times.
class BackdoorButton : public engine::Component, public engine::IPointerClickHandler {
  DESCRIBED(BackdoorButton, engine::Component)

 public:
  enum class Type : std::int32_t { Default = 0, ToggleDebug = 1, ClearPrefs = 2 };
  friend DESCRIBED_ENUM(Type, Default, ToggleDebug, ClearPrefs);

  bool backdoorEnabled = true;
  std::int32_t clicksNeeded = 5;
  float maxClickInterval = 0.3f;  // seconds
  BackdoorButton::Type type = Type::Default;
  engine::WiredEvent<> onClicksReached;

  void OnPointerClick(const engine::PointerEvent& event) override;
  void ResetClick();

 private:
  void Act() const;

  std::int32_t clickCounter_ = 0;
  double lastClick_ = -1;
};
