#pragma once
#include <cstdint>

#include "engine/reflect/Type.h"

namespace engine {
enum class TweenPhase : std::uint8_t;
}

namespace ElbrinExtra {

/// The passes of the tick service; they can be combined.
enum class UpdateType : std::int32_t {
  Normal = 1,  // each frame
  Late = 2,    // each frame, after everything else
  Fixed = 4,   // each physics step
  All = -1,
};
DESCRIBED_FLAGS(UpdateType, Normal, Late, Fixed, All)
constexpr UpdateType operator|(UpdateType a, UpdateType b) {
  return static_cast<UpdateType>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}

namespace UpdateTypeExt {
constexpr bool Contains(UpdateType a, UpdateType b) {  // they share a pass
  return (static_cast<std::int32_t>(a) & static_cast<std::int32_t>(b)) != 0;
}
constexpr bool IsAll(UpdateType type) { return (static_cast<std::int32_t>(type) & 7) == 7; }
/// When tweens play that belong to this pass; combinations play each frame.
engine::TweenPhase GetTweenUpdateType(UpdateType type);
}  // namespace UpdateTypeExt

/// Has itself called by the Updater in each pass that it registers for.
class IUpdatee {
 public:
  virtual void DoUpdate(float dt, UpdateType updateType, bool realtime) = 0;

 protected:
  ~IUpdatee() = default;
};

class IntervalUpdate;

/// Has itself called by the Updater every so many seconds.
class IIntervalUpdatee {
 public:
  virtual void DoUpdateInterval(IntervalUpdate& entry) = 0;

 protected:
  ~IIntervalUpdatee() = default;
};

}  // namespace ElbrinExtra
