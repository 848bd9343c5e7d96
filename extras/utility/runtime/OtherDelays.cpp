#include "utility/runtime/OtherDelays.h"

#include "engine/scene/SceneObject.h"
#include "utility/runtime/DelayedActions.h"

using namespace engine;

RoutineHandle ElbrinExtra::ObjectExtensions::QURNWait(Component& c, float time, bool realtime,
                                                      std::function<void()> onComplete) {
  if (realtime && !(time > 0)) return Extensions::WaitForFrames(c, 0, std::move(onComplete));
  return Extensions::Delay(c, time, std::move(onComplete), realtime);
}

namespace Tavomir {

Routine Utilities::delayAction(float time, std::function<void()> action) {
  return Extensions::IEDalay(time, std::move(action));
}

Routine Utilities::doInNextFrame(std::function<void()> action) {
  return Extensions::IEWaitForNextFrame(std::move(action));
}

RoutineHandle Utilities::DelayAction(Component& c, float time, std::function<void()> action) {
  return c.Owner().IsActive() ? c.StartRoutine(delayAction(time, std::move(action))) : RoutineHandle();
}

void Utilities::DoInNextFrame(Component& c, std::function<void()> action) {
  if (c.Owner().IsActive()) c.StartRoutine(doInNextFrame(std::move(action)));
}

glm::vec3 Utilities::RepeatPeriod(glm::vec3 eulerAngles, float period) {
  for (int i = 0; i < 3; ++i) {
    if (eulerAngles[i] > period) eulerAngles[i] -= period;
  }
  return eulerAngles;
}

}  // namespace Tavomir
