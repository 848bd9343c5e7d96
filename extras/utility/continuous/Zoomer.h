#pragma once
#include <glm/vec3.hpp>
#include <optional>

#include "utility/continuous/AContinuousAnim.h"

namespace ElbrinExtra::MonoAnim {

/// Grows from nothing, or another size, to its own.
class Zoomer : public ASingleTween {
  DESCRIBED(Zoomer, ASingleTween)

 public:
  float from = 0;
  bool specifyTo = false;
  float to = 1;  // in place of its own size

  Zoomer() { time = 0.35f; }
  void Begin() override;
  void Revert() override;

 private:
  std::optional<glm::vec3> cachedScale_;
};

}  // namespace ElbrinExtra::MonoAnim
