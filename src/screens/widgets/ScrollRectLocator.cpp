#include "screens/widgets/ScrollRectLocator.h"

#include <algorithm>

#include "engine/canvas/ScrollRect.h"
#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/DelayedActions.h"

namespace Corvane {

DESCRIBE(ScrollRectAnchor) {
  type.Field<&ScrollRectAnchor::name>("name");
  type.Field<&ScrollRectAnchor::onLocated>("onLocated");
}
DESCRIBE(ScrollRectLocator) {
  type.Method<static_cast<void (ScrollRectLocator::*)(const std::string&)>(&ScrollRectLocator::Locate)>(
      "Locate");
}

engine::ScrollRect* ScrollRectLocator::Scroll() const { return Owner().Get<engine::ScrollRect>(); }

void ScrollRectLocator::OnWake() {
  if (!Scroll() || !Scroll()->content) return;
  for (const engine::SceneObject* child : Scroll()->content->Owner().Children()) {
    if (auto* anchor = child->Get<ScrollRectAnchor>()) anchors_.emplace_back(anchor);
  }
}

void ScrollRectLocator::Locate(const std::string& anchorName) {
  const auto found = std::find_if(anchors_.begin(), anchors_.end(), [&anchorName](const auto& anchor) {
    return anchor && anchor->name == anchorName;
  });
  if (found == anchors_.end()) return engine::LogError("Anchor " + anchorName + " not found", &Owner());
  Locate(**found);
}

void ScrollRectLocator::Locate(ScrollRectAnchor& anchor) {
  Extensions::WaitForFrames(*this, 2, [this, to = engine::Ref<ScrollRectAnchor>(&anchor)] {
    if (!to) return;
    LocateImmediately(engine::RectTransform::Need(to->Owner()));
    to->onLocated();
  });
}

void ScrollRectLocator::LocateImmediately(const engine::RectTransform& rect) {
  if (!Scroll() || !Scroll()->content) return;
  engine::RectTransform& content = *Scroll()->content;
  const float most = content.Size().y - Scroll()->Viewport().Size().y;
  if (most <= 0) return;  // all of it is in view
  const float above = -rect.AnchoredPosition().y - rect.Size().y * rect.Pivot().y;
  content.SetAnchoredPosition({content.AnchoredPosition().x, std::min(above, most)});
}

}  // namespace Corvane
