/*
 * Runs groups of tweens one after another in a routine of the host, then calls back; a single
 * group is a series of one.
 */
#include "utility/interface/TweenUtils.h"

using engine::Routine;
using engine::RoutineHandle;
using engine::Tween;

namespace ElbrinExtra::TweenUtils {
namespace {

using Maker = std::function<std::vector<Tween>()>;

bool HasEnded(const Tween& tween) { return !tween.IsAlive() || tween.IsComplete(); }

// Takes its arguments by value, as they must outlive each wait. An empty group costs no frame, any
// other at least one.
Routine Wait(std::function<void()> onComplete, std::vector<Maker> makers) {
  for (const Maker& make : makers) {
    std::vector<Tween> tweens = make();
    while (!tweens.empty()) {
      std::erase_if(tweens, HasEnded);
      co_await engine::NextFrame();
    }
  }
  if (onComplete) onComplete();
}

}  // namespace

RoutineHandle TweensWait(engine::Component& host, std::function<void()> onComplete,
                         std::vector<Tween> tweens) {
  return SeriesTweensWait(host, std::move(onComplete), {[tweens = std::move(tweens)] { return tweens; }});
}

RoutineHandle SeriesTweensWait(engine::Component& host, std::function<void()> onComplete,
                               std::vector<Maker> makers) {
  return host.StartRoutine(Wait(std::move(onComplete), std::move(makers)));
}

}  // namespace ElbrinExtra::TweenUtils
