#pragma once
#include <glm/vec3.hpp>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class LineRenderer;
}

/// A straight line that grows along a cut. Its ends move and turn with its object.
class SawingTraceRenderer : public engine::Component {
  DESCRIBED(SawingTraceRenderer, engine::Component)

 public:
  glm::vec3 pos1{0}, pos2{0};  // its ends, from the place of the object
  bool Inversed = false;       // it grows from the second end

  /// On the object or below it.
  engine::LineRenderer* TraceLine() const;
  // In the world.
  glm::vec3 Pos1() const;
  glm::vec3 Pos2() const;
  void SetPos1(glm::vec3 p);
  void SetPos2(glm::vec3 p);
  /// The second end goes so far from the first, the same way.
  void SetDistance(float distance);

  /// How much of the line is there, from 0 to 1.
  float LerpValue() const { return lerpValue_; }
  void SetLerpValue(float value);
  void Setup() { SetLerpValue(0); }

  void OnStart() override { Setup(); }

 private:
  void UpdateLine();

  mutable engine::Ref<engine::LineRenderer> traceLine_;
  float lerpValue_ = 0;
};
