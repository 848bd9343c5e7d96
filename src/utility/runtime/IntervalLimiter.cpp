#include "utility/runtime/IntervalLimiter.h"

namespace Tavomir {

bool IntervalLimiter::ShouldContinue() {
  if (waiting_) return false;
  waiting_ = true;
  time_ = 0;
  return true;
}

void IntervalLimiter::Update(float deltaTime) {
  if (!waiting_) return;
  if (time_ < interval_) {
    time_ += deltaTime;
  } else {
    waiting_ = false;
    time_ = 0;
  }
}

}  // namespace Tavomir
