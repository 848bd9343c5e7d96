#pragma once
#include <cstdint>

namespace engine {

/// The time of the frame that is running, in seconds. "Real" values ignore the scale.
struct FrameTime {
  double now = 0, realNow = 0;
  float delta = 0, realDelta = 0;
  float scale = 1;
  float physicsStep = 0.02f;
  std::uint32_t frame = 0;

  float RealPhysicsStep() const { return scale > 0 ? physicsStep / scale : physicsStep; }
};

/// That of the running game. Only `scale` and `physicsStep` are for others to set.
FrameTime& Time();

}  // namespace engine
