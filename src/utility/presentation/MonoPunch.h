#pragma once
#include <glm/vec3.hpp>

#include "utility/presentation/AMonoTweenAnim.h"
#include "utility/runtime/TransformProperty.h"

namespace ElbrinExtra::MonoAnim {

struct PunchConfig : ConfigAnim {
  DESCRIBED(PunchConfig, ConfigAnim)
  std::int32_t vibrato = 8;
  float elasticity = 1;
  TransformProperty transformProperty = TransformProperty::Scale;
  glm::vec3 amountPosition{1}, amountRotation{1}, amountScale{1};
};

/// Knocks its object, which swings back into its place.
class MonoPunch final : public AMonoTweenAnimOf<PunchConfig> {
  DESCRIBED(MonoPunch, AMonoTweenAnimOf<PunchConfig>)
 protected:
  void DoRun() override;
  void DoRevert() override;

 private:
  bool Punches(TransformProperty property) const {
    return TransformPropertyExt::Contains(animConfig_.transformProperty, property);
  }
  glm::vec3 position_{0}, rotation_{0}, scale_{1};  // before
};

}  // namespace ElbrinExtra::MonoAnim
