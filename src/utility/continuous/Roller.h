#pragma once
#include <glm/vec3.hpp>

#include "utility/continuous/AContinuousAnim.h"

namespace ElbrinExtra::MonoAnim {

/// Rolls over, rests, and rolls on from there.
class Roller : public AContinuousAnim {
  DESCRIBED(Roller, AContinuousAnim)

 public:
  glm::vec3 angle{0, 0, 360};
  float singleDuration = 1, interval = 1;
  std::int32_t loopCount = -1;  // for ever
  engine::Ease ease = engine::Ease::OutQuad;

  void Begin() override;
  void Revert() override;

 private:
  glm::vec3 cachedEul_{0};
};

}  // namespace ElbrinExtra::MonoAnim
