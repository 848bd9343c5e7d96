#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "utility/core/RectPivot.h"

namespace engine {
class RectTransform;
class ScrollRect;
}  // namespace engine

/// Brings an item of a list into view when it is enabled.
class ForceScroller : public engine::Component {
  DESCRIBED(ForceScroller, engine::Component)

 public:
  engine::Ref<engine::ScrollRect> manualScrollRect;     // none: the nearest above it
  engine::Ref<engine::RectTransform> manualCellTarget;  // none: its own rectangle
  // Which point of the list that point of the item comes to.
  ElbrinExtra::RectPivot scrollPivot = ElbrinExtra::RectPivot::Center;
  ElbrinExtra::RectPivot cellPivot = ElbrinExtra::RectPivot::Center;
  bool constantUpdate = false;

  void ForceScroll();

  void OnEnable() override;
  void OnFrame() override;
};
