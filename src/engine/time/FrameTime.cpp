/*
 * Hands all callers one clock, made on the first call.
 */
#include "engine/time/FrameTime.h"

namespace engine {

FrameTime& Time() {
  static FrameTime time;
  return time;
}

}  // namespace engine
