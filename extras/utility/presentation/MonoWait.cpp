#include "utility/presentation/MonoWait.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/Updater.h"

namespace ElbrinExtra::MonoAnim {

DESCRIBE(MonoWait) {}

void MonoWait::OnEnable() {
  AMonoAnim::OnEnable();
  Updater::Register(engine::Ref<IUpdatee>(this));
}

void MonoWait::OnDisable() {
  AMonoAnim::OnDisable();
  Updater::Unregister(engine::Ref<IUpdatee>(this));
}

void MonoWait::DoRun() {
  isWaiting_ = true;
  timeLeft_ = Duration();
}

void MonoWait::DoStop() {
  isWaiting_ = false;
  timeLeft_ = 0;
}

void MonoWait::DoUpdate(float dt, UpdateType, bool) {
  if (!isWaiting_ || isPaused_) return;
  timeLeft_ -= dt;
  if (timeLeft_ > dt * 0.01f) return;  // sums of frames are not exact
  isWaiting_ = false;
  InvokeOnComplete();
}

}  // namespace ElbrinExtra::MonoAnim
