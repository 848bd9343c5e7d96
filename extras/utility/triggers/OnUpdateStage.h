#pragma once
#include "engine/scene/Component.h"
#include "utility/runtime/IUpdatee.h"
#include "utility/runtime/TypedEvents.h"
#include "utility/triggers/LifecycleStage.h"

namespace ElbrinExtra {

/// Calls what files wire to the passes of a frame, and to every so many seconds. Each gets the time that it
/// stands for.
class OnUpdateStage : public engine::Component, public IUpdatee, public IIntervalUpdatee {
  DESCRIBED(OnUpdateStage, engine::Component)

 public:
  LifecycleStage stages = LifecycleStage::Update;  // which of the first three
  bool interval = false;
  float intervalSeconds = 1;
  bool intervalRealtime = false;
  using UpdateEvent = FloatEvent;
  UpdateEvent onUpdate, onLateUpdate, onFixedUpdate, onIntervalUpdate;

  bool HasStage(LifecycleStage stage) const { return LifecycleStageUtils::Contains(stages, stage); }

  void OnEnable() override;
  void OnDisable() override;
  void DoUpdate(float dt, UpdateType updateType, bool realtime) override;
  void DoUpdateInterval(IntervalUpdate& entry) override;
};

}  // namespace ElbrinExtra
