#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "ui/framework/IResolutionChangedHandler.h"

namespace engine {
class Image;
}

/// The bars around a notch. No device of this edition has one, so that they are never seen.
class iPhoneX : public engine::Component, public IResolutionChangedHandler {
  DESCRIBED(iPhoneX, engine::Component)

 public:
  engine::Ref<engine::Image> top, bottom;

  void Reset();
  void ApplyNewResolution() override { Reset(); }
  void OnEnable() override { Reset(); }
};
