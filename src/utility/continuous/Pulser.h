#pragma once
#include <glm/vec3.hpp>
#include <optional>

#include "utility/continuous/AContinuousAnim.h"

namespace ElbrinExtra::MonoAnim {

/// Swells and shrinks back, again and again.
class Pulser : public AContinuousAnim {
  DESCRIBED(Pulser, AContinuousAnim)

 public:
  glm::vec3 scale{0.15f};  // that is added
  float time = 0.8f;       // for one swell and back

  void Begin() override;
  void Revert() override;

 protected:
  void DoAnim() override;

 private:
  std::optional<glm::vec3> cachedScale_;
  float t_ = 0;
};

}  // namespace ElbrinExtra::MonoAnim
