#pragma once
#include <glm/vec3.hpp>

#include "utility/continuous/AContinuousAnim.h"

namespace ElbrinExtra::MonoAnim {

/// Turns and turns.
class Spinner : public AContinuousAnim {
  DESCRIBED(Spinner, AContinuousAnim)

 public:
  enum class Space : std::int32_t { World = 0, Self = 1 };
  friend DESCRIBED_ENUM(Space, World, Self)

      glm::vec3 axis{0, 0, 1};
  float speed = 90;  // degrees in a second
  Space space = Space::Self;

  void Begin() override;
  void Revert() override;

 protected:
  void DoAnim() override;

 private:
  glm::vec3 cachedEul_{0};
};

}  // namespace ElbrinExtra::MonoAnim
