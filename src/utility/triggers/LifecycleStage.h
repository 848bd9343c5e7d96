#pragma once
#include <cstdint>

#include "engine/reflect/Type.h"

namespace ElbrinExtra {

/// The moments in the life of a component; they can be combined.
enum class LifecycleStage : std::int32_t {
  None = 0,
  Awake = 2,
  Enable = 4,
  Start = 8,
  Update = 16,
  LateUpdate = 32,
  FixedUpdate = 64,
  AppPause = 128,
  AppQuit = 256,
  Disable = 512,
  Destroy = 1024,
};
DESCRIBED_FLAGS(LifecycleStage, None, Awake, Enable, Start, Update, LateUpdate, FixedUpdate, AppPause,
                AppQuit, Disable, Destroy)
constexpr LifecycleStage operator|(LifecycleStage a, LifecycleStage b) {
  return static_cast<LifecycleStage>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}

namespace LifecycleStageUtils {
constexpr bool Contains(LifecycleStage prop, LifecycleStage prop2) {  // they share a stage
  return (static_cast<std::int32_t>(prop) & static_cast<std::int32_t>(prop2)) != 0;
}
constexpr bool IsAll(LifecycleStage prop) { return (static_cast<std::int32_t>(prop) & 0x7FE) == 0x7FE; }
}  // namespace LifecycleStageUtils

}  // namespace ElbrinExtra
