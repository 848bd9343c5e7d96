#pragma once
#include <glm/vec3.hpp>

#include "utility/continuous/AContinuousAnim.h"

namespace ElbrinExtra::MonoAnim {

/// Sways to both sides.
class Tilter : public AContinuousAnim {
  DESCRIBED(Tilter, AContinuousAnim)

 public:
  glm::vec3 axis{0, 0, 1};
  float range = 10;  // degrees to each side
  float speed = 30;  // degrees of its wave in a second, of which 360 are a whole one
  bool easing = false;
  float easeTimeMult = 4;  // how quickly the ease curve is run through

  void Begin() override;
  void Revert() override;

 protected:
  void DoAnim() override;

 private:
  glm::vec3 cachedEul_{0};
  float t_ = 0;
};

}  // namespace ElbrinExtra::MonoAnim
