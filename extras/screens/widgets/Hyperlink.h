#pragma once
#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/Type.h"

/// Opens the links in the rich text of its object; their identities are addresses.
class Hyperlink : public engine::Component, public engine::IPointerClickHandler {
  DESCRIBED(Hyperlink, engine::Component)

 public:
  void OnPointerClick(const engine::PointerEvent& event) override;
};
