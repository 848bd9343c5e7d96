#pragma once
#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace ElbrinExtra::TweenUtils {

/// Calls in the frame after all of them have ended, and at once when there are none. It belongs to `host`,
/// and ends with it without a call.
engine::RoutineHandle TweensWait(engine::Component& host, std::function<void()> onComplete,
                                 std::vector<engine::Tween> tweens);
/// The same with one group of tweens after another, each made when its turn comes.
engine::RoutineHandle SeriesTweensWait(engine::Component& host, std::function<void()> onComplete,
                                       std::vector<std::function<std::vector<engine::Tween>()>> makers);

}  // namespace ElbrinExtra::TweenUtils
