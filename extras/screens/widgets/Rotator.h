#pragma once
#include <glm/vec3.hpp>

#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

namespace Corvane {

/// Turns its object about its own axes, by a hundred degrees in a second at a speed of 1.
class Rotator : public engine::Component {
  DESCRIBED(Rotator, engine::Component)

 public:
  float speed = 0;
  glm::vec3 rotary{0};

  void OnFrame() override;
};

}  // namespace Corvane

/// Gives its object a fixed rotation in the world, whatever stands above it, when it is enabled.
class ForceRotator : public engine::Component {
  DESCRIBED(ForceRotator, engine::Component)

 public:
  glm::vec3 eulerAngle{0};

  void OnEnable() override { Owner().SetEuler(eulerAngle); }
};
