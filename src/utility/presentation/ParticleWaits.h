#pragma once
#include <functional>

#include "engine/routine/Routine.h"

namespace ElbrinExtra {

/// Calls once the condition holds; in the next frame at the earliest, since particles that wake now may still
/// begin to play.
template <class C> engine::Routine WhenLater(C condition, std::function<void()> call) {
  co_await engine::NextFrame();
  co_await engine::Until(condition);
  call();
}

}  // namespace ElbrinExtra
