#pragma once
#include "engine/canvas/RectTransform.h"
#include "utility/runtime/IUpdatee.h"

namespace ElbrinExtra {

/// Keeps its rectangle over another one, wherever that stands in the interface, such as a frame around what
/// should be pressed.
class RectTransformFollower : public engine::Component, public IUpdatee {
  DESCRIBED(RectTransformFollower, engine::Component)

 public:
  engine::Ref<engine::RectTransform> target;
  void SetTarget(engine::Ref<engine::RectTransform> t) { target = t; }

  void DoFollow() { DoFollowImmediate(); }
  void DoFollowImmediate();
  engine::RectTransform* RT() const { return engine::RectTransform::Of(Owner()); }

  void OnEnable() override;
  void OnDisable() override;
  void DoUpdate(float, UpdateType, bool) override { DoFollowImmediate(); }
};

}  // namespace ElbrinExtra
