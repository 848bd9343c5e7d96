#pragma once
#include <array>
#include <vector>

#include "engine/reflect/Type.h"

namespace engine {
class CanvasGroup;
}

namespace ElbrinExtra {

/// What a canvas group can do, as flags.
enum class CanvasGroupFeature : std::int32_t {
  Alpha = 1,
  Interactable = 2,
  BlockRaycasts = 4,
  IgnoreParentGroups = 8
};
DESCRIBED_FLAGS(CanvasGroupFeature, Alpha, Interactable, BlockRaycasts, IgnoreParentGroups)

namespace CanvasGroupFeatureExt {

inline constexpr std::array Features{CanvasGroupFeature::Alpha, CanvasGroupFeature::Interactable,
                                     CanvasGroupFeature::BlockRaycasts,
                                     CanvasGroupFeature::IgnoreParentGroups};
inline constexpr auto AllFeature = static_cast<CanvasGroupFeature>(15);

/// A switch is 1 when it is on; -1 means that there is none, or no group.
float GetValue(CanvasGroupFeature feature, const engine::CanvasGroup* group);
void SetValue(CanvasGroupFeature feature, engine::CanvasGroup* group, float f);
/// Switches are on from the threshold on.
void SetValues(CanvasGroupFeature features, engine::CanvasGroup* group, float f, float threshold);
std::vector<CanvasGroupFeature> Separate(CanvasGroupFeature features);
constexpr bool Contains(CanvasGroupFeature a, CanvasGroupFeature b) {
  return (static_cast<int>(a) & static_cast<int>(b)) != 0;
}
constexpr bool IsAll(CanvasGroupFeature e) { return static_cast<int>(e) == -1 || Contains(e, AllFeature); }

}  // namespace CanvasGroupFeatureExt
}  // namespace ElbrinExtra
