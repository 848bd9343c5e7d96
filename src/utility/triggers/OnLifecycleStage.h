#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "utility/triggers/LifecycleStage.h"

namespace ElbrinExtra {

/// Calls what files wire to the moments of its own life. Only those in `stages` count.
class OnLifecycleStage : public engine::Component {
  DESCRIBED(OnLifecycleStage, engine::Component)

 public:
  LifecycleStage stages = LifecycleStage::Awake | LifecycleStage::Enable;
  engine::WiredEvent<> onAwake, onEnable, onStart, onDisable, onDestroy;
  engine::WiredEvent<> onAppPause, onAppResume;  // both with AppPause

  bool HasStage(LifecycleStage stage) const { return LifecycleStageUtils::Contains(stages, stage); }

  void OnWake() override { Tell(LifecycleStage::Awake, onAwake); }
  void OnEnable() override { Tell(LifecycleStage::Enable, onEnable); }
  void OnStart() override { Tell(LifecycleStage::Start, onStart); }
  void OnDisable() override { Tell(LifecycleStage::Disable, onDisable); }
  void OnDestroy() override { Tell(LifecycleStage::Destroy, onDestroy); }
  void OnPause(bool paused) override { Tell(LifecycleStage::AppPause, paused ? onAppPause : onAppResume); }

 private:
  void Tell(LifecycleStage stage, engine::WiredEvent<>& event) {
    if (HasStage(stage)) event();
  }
};

}  // namespace ElbrinExtra
