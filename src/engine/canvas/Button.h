#pragma once
#include "engine/canvas/Selectable.h"
#include "engine/reflect/WiredEvent.h"

namespace engine {

class Button final : public Selectable, public IPointerClickHandler {
  DESCRIBED(Button, engine::Selectable)
 public:
  WiredEvent<> onClick;
  void OnPointerClick(const PointerEvent& event) override;
};

}  // namespace engine
