/*
 * Judges the device by the shape of its screen, whichever way it is held.
 */
#include "utility/runtime/Device.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/platform/Screen.h"
#include "engine/text/Format.h"

namespace Corvane::Device {
namespace {

struct Tablet {
  // Set before the constructor's body logs it. A 3:4 screen has 0.75 and counts as a tablet; 9:16
  // has 0.5625 and does not.
  const bool is = Aspect() > 0.7f;
  Tablet() { engine::LogInfo(engine::Format("Device Detected: IsTablet ? {0}", is)); }
};

}  // namespace

float Aspect() {
  const engine::Screen& screen = engine::Screen::Current();
  // The 1 avoids a division by 0 while the screen has no size.
  return static_cast<float>(std::min(screen.width, screen.height)) /
         static_cast<float>(std::max({screen.width, screen.height, 1}));
}

bool IsTablet() { return engine::Static<Tablet>().is; }

}  // namespace Corvane::Device
