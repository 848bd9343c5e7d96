#pragma once
#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/WiredEvent.h"

namespace ElbrinExtra {

/// Passes on what fingers do to its rectangle.
class EventCatcherPointer : public engine::Component,
                            public engine::IPointerEnterHandler,
                            public engine::IPointerDownHandler,
                            public engine::IPointerClickHandler,
                            public engine::IPointerUpHandler,
                            public engine::IPointerExitHandler {
  DESCRIBED(EventCatcherPointer, engine::Component)

 public:
  using PointerEvent = engine::WiredEvent<engine::PointerEvent>;
  PointerEvent pointerEnter, pointerDown, pointerClick, pointerUp, pointerExit;

  void OnPointerEnter(const engine::PointerEvent& event) override { pointerEnter(event); }
  void OnPointerDown(const engine::PointerEvent& event) override { pointerDown(event); }
  void OnPointerClick(const engine::PointerEvent& event) override { pointerClick(event); }
  void OnPointerUp(const engine::PointerEvent& event) override { pointerUp(event); }
  void OnPointerExit(const engine::PointerEvent& event) override { pointerExit(event); }
};

}  // namespace ElbrinExtra
