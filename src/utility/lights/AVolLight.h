#pragma once
#include "engine/base/Bounds.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

/// A shape full of light, in the space of its object.
class AVolLight : public engine::Component {
  DESCRIBED(AVolLight, engine::Component)
 public:
  float softness = 0.25f;  // the width of its rim; 0 for a hard edge

  /// How brightly it lights a place in the world, from 0 to 1.
  virtual float GetValue(glm::vec3 position) const = 0;
  virtual engine::Bounds GetLocalBounds() const = 0;
  engine::Bounds GetWorldBounds() const;

 protected:
  /// From 0 at the edge to 1 inside, by the square of the distance between.
  float Rim(float distanceSqr) const;
};

}  // namespace ElbrinExtra
