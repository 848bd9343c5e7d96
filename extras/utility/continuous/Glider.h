#pragma once
#include <glm/vec3.hpp>
#include <optional>

#include "utility/continuous/AContinuousAnim.h"

namespace ElbrinExtra::MonoAnim {

/// Glides to a place, or from there to its own.
class Glider : public ASingleTween {
  DESCRIBED(Glider, ASingleTween)

 public:
  glm::vec3 offset{0};
  bool from = false;
  bool relative = true;  // the place is seen from its own

  Glider() { time = 0.35f; }
  void Begin() override;
  void Revert() override;

 private:
  std::optional<glm::vec3> cachedPos_;
};

}  // namespace ElbrinExtra::MonoAnim
