#include "utility/runtime/IntervalUpdate.h"

namespace ElbrinExtra {

bool IntervalUpdate::CanContinue() const {
  const bool hasDied = updatee.GetLife() != engine::Life() && !updatee;
  return !isMarkedRemove_ && !hasDied && (count < 0 || elapsed_ < count);
}

void IntervalUpdate::Continue(float dt) {
  cooldown_ -= dt;
  if (cooldown_ > dt * 0.01f) return;  // ten frames of 0.1 s are one second, whatever rounding says
  DoUpdate();
  cooldown_ = interval;
}

void IntervalUpdate::DoUpdate() {
  if (updatee) updatee->DoUpdateInterval(*this);
  ++elapsed_;
}

}  // namespace ElbrinExtra
