#pragma once
#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// What an open sheet leaves of the screen: a tap there opens the sheet of what stands under the finger, or
/// closes the one that shows.
class BesideSheet : public engine::Component, public engine::IPointerClickHandler {
  DESCRIBED(BesideSheet, engine::Component)

 public:
  void OnPointerClick(const engine::PointerEvent& event) override;
};
