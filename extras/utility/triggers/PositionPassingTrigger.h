#pragma once
#include <optional>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/IUpdatee.h"

namespace ElbrinExtra {

/// Tells that another object passes by: within the radius it has begun to go away, or to come nearer.
class PositionPassingTrigger : public engine::Component, public IUpdatee {
  DESCRIBED(PositionPassingTrigger, engine::Component)

 public:
  float radius = 1;
  engine::WiredEvent<> onPassing;

  engine::Ref<engine::Transform> Reference() const { return reference_; }
  void SetReference(engine::Ref<engine::Transform> reference);
  // The squares of its distances in the last frame and in the one before.
  std::optional<float> PrevDistSqr1() const { return prevDistSqr1_; }
  std::optional<float> PrevDistSqr2() const { return prevDistSqr2_; }

  void OnEnable() override;
  void OnDisable() override;
  void DoUpdate(float dt, UpdateType updateType, bool realtime) override;

 private:
  engine::Ref<engine::Transform> reference_;
  std::optional<float> prevDistSqr1_, prevDistSqr2_;
};

}  // namespace ElbrinExtra
