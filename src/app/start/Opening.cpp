#include "app/start/Opening.h"

#include <stdexcept>

#include "app/world/LifecycleHelper.h"
#include "app/world/Universe.h"
#include "engine/scene/Runtime.h"

using Corvane::Idle::Universe;

namespace Opening {

void Begin() { engine::Scenes::Current().Load("launcher"); }

bool IsDone() {
  const Universe* universe = Universe::Instance();
  if (universe && universe->Current()) return true;
  const bool isUnderWay = Universe::IsSwitchingWorld() || !engine::Scenes::Current().Find("start");
  if (!isUnderWay) throw std::runtime_error("The worlds cannot begin. The log tells why.");
  return false;
}

void Leave(const std::function<void()>& frame) {
  constexpr int kMostFrames = 300;
  for (int i = 0; i < kMostFrames && LifecycleHelper::IsSavingBlocked(); ++i) frame();
  engine::Runtime::Current().Pause(true);
}

}  // namespace Opening
