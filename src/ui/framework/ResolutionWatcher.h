#pragma once
#include "engine/platform/Screen.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Tells all active IResolutionChangedHandlers of every new size of the screen, once rectangles have theirs.
class ResolutionWatcher : public engine::Component {
  DESCRIBED(ResolutionWatcher, engine::Component)

 public:
  void OnEnable() override { seen_ = engine::Screen::Current(); }
  void OnFrame() override;

 private:
  engine::Screen seen_;
};
