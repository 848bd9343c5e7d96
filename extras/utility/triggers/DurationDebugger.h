#pragma once
#include <string>

#include "engine/scene/Component.h"
#include "utility/triggers/LifecycleStage.h"

namespace ElbrinExtra {

/// Logs how long something takes: one of them starts the time at a moment of its life, another one ends it.
class DurationDebugger : public engine::Component {
  DESCRIBED(DurationDebugger, engine::Component)

 public:
  /// What is measured; there is one time for each.
  enum class Mode : std::int32_t { Load };
  friend DESCRIBED_ENUM(Mode, Load);

  Mode mode = Mode::Load;
  bool end = false;
  std::string startLabel;
  LifecycleStage monoStage = LifecycleStage::Enable;

  void OnWake() override { Work(LifecycleStage::Awake); }
  void OnEnable() override { Work(LifecycleStage::Enable); }
  void OnStart() override { Work(LifecycleStage::Start); }
  void OnPause(bool /*paused*/) override { Work(LifecycleStage::AppPause); }
  void OnDisable() override { Work(LifecycleStage::Disable); }
  void OnDestroy() override { Work(LifecycleStage::Destroy); }

 private:
  void Work(LifecycleStage stage) const;
  void Start() const;
  void End() const;
};

}  // namespace ElbrinExtra
