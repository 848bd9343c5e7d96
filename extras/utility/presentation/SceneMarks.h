#pragma once
#include <string>

#include "engine/render/Texture.h"
#include "engine/scene/Component.h"

// What designers note at an object of a scene. The game does not care.

namespace ElbrinExtra {

class ObjectLinkWarner : public engine::Component {
  DESCRIBED(ObjectLinkWarner, engine::Component)
};

class ShouldNotHaveInPlay : public engine::Component {
  DESCRIBED(ShouldNotHaveInPlay, engine::Component)
};

/// A note on a place. Its object is gone as soon as the scene plays.
class PointOfInfo : public engine::Component {
  DESCRIBED(PointOfInfo, engine::Component)

 public:
  struct Visual {
    DESCRIBED(Visual)
    engine::Color textColor{0, 0, 0, 1}, backgroundTint;
  };
  engine::Ref<engine::Texture> boxBG;
  std::string title = "info", details;
  Visual visual;

  void OnWake() override;
};

}  // namespace ElbrinExtra
