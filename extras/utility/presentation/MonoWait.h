#pragma once
#include "utility/presentation/AMonoAnim.h"
#include "utility/runtime/IUpdatee.h"

namespace ElbrinExtra::MonoAnim {

/// Only lets time pass, and tells of its end. It stays paused until it is resumed, also when it runs anew.
class MonoWait final : public AMonoAnim, public IUpdatee {
  DESCRIBED(MonoWait, AMonoAnim)
 public:
  void Pause() override { isPaused_ = true; }
  void Resume() override { isPaused_ = false; }
  void DoUpdate(float dt, UpdateType updateType, bool realtime) override;
  void OnEnable() override;
  void OnDisable() override;

 protected:
  void DoRun() override;
  void DoRevert() override { DoStop(); }
  void DoStop() override;

 private:
  bool isWaiting_ = false, isPaused_ = false;
  float timeLeft_ = 0;
};

}  // namespace ElbrinExtra::MonoAnim
