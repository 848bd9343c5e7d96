#pragma once
#include <glm/vec2.hpp>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// A trail of dots up the ladder, from the marker of its lowest rung to that of the highest. It goes to and
/// fro, and its dots move one after another.
class PrestigePopupDecorDots : public engine::Component {
  DESCRIBED(PrestigePopupDecorDots, engine::Component)

 public:
  engine::Ref<engine::SceneObject> dotTemplate, dotsParent;
  float dotWidth = 70, spacing = 20;
  float stepAngle = 30;                      // degrees
  float unitDelay = 0.05f, delayRepeat = 1;  // seconds between two dots, and after how many it begins anew
  glm::ivec2 dotsPerLineRange{5, 10};
  glm::vec2 xStartRange{0.35f, 0.65f}, xPosRange{0.1f, 0.9f};  // parts of the width

  void Generate();
  void Regenerate() { Generate(); }

 private:
  /// Where it begins and ends.
  glm::vec2 Heights() const;
  void AddDot(glm::vec2 place, int i);
};
