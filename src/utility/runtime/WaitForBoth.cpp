#include "utility/runtime/WaitForBoth.h"

namespace Tavomir {

void WaitForBoth::Start(std::function<void()> action) {
  action_ = std::move(action);
  Reset();
}

void WaitForBoth::Reset() { condition1_ = condition2_ = false; }

void WaitForBoth::Signal1() {
  condition1_ = true;
  Check();
}

void WaitForBoth::Signal2() {
  condition2_ = true;
  Check();
}

void WaitForBoth::Signal() { condition1_ ? Signal2() : Signal1(); }

void WaitForBoth::Check() const {
  if (IsWaiting() || !action_) return;
  const auto action = action_;  // it may start the next wait
  action();
}

}  // namespace Tavomir
