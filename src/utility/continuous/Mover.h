#pragma once
#include <glm/vec3.hpp>

#include "utility/continuous/AContinuousAnim.h"

namespace ElbrinExtra::MonoAnim {

/// Goes to a place and back, again and again.
class Mover : public AContinuousAnim {
  DESCRIBED(Mover, AContinuousAnim)

 public:
  enum class TimeMode : std::int32_t { SpeedBased = 0, TimeBased = 1 };
  enum class SpeedSpace : std::int32_t { Local = 0, World = 1 };
  friend DESCRIBED_ENUM(TimeMode, SpeedBased, TimeBased) friend DESCRIBED_ENUM(SpeedSpace, Local, World)

      glm::vec3 targetOffset{0, 1, 0};
  TimeMode timeMode = TimeMode::SpeedBased;
  SpeedSpace speedSpace = SpeedSpace::World;  // whose units the speed counts
  float speed = 4;
  float time = 1;  // for one way

  /// The end of the way, seen from where the object stands now.
  glm::vec3 TargetWorldPos() const;
  void SetTargetWorldPos(glm::vec3 position);

  void Begin() override;
  void Revert() override;

 protected:
  void DoAnim() override;

 private:
  float PartOfWay() const;

  glm::vec3 cachedPos_{0};
  float t_ = 0;
};

}  // namespace ElbrinExtra::MonoAnim
