#include "workshop/ConstructionPartView.h"

#include <algorithm>

#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectExtensions.h"
#include "workshop/ConstructionView.h"

using ElbrinExtra::ObjectExtensions::AutoGetParentAndCache;

DESCRIBE(ConstructionPartView::Events) {
  type.Field<&ConstructionPartView::Events::onPartChanged>("onPartChanged");
  type.Field<&ConstructionPartView::Events::onStateChanged>("onStateChanged");
  type.Field<&ConstructionPartView::Events::onProgressChanged>("onProgressChanged");
}
DESCRIBE(ConstructionPartView) {
  type.Field<&ConstructionPartView::partID>("partID");
  type.Field<&ConstructionPartView::events>("events");
}

Blueprint* ConstructionPartView::GetBlueprint() const {
  const ConstructionView* view = AutoGetParentAndCache(this, view_, true);
  return view ? view->Blueprint() : nullptr;
}

void ConstructionPartView::SetPartAuto() {
  const ConstructionView* view = AutoGetParentAndCache(this, view_, true);
  if (!view || !view->Construction()) return SetPart(nullptr);
  const auto& parts = view->Construction()->Parts();
  const auto found =
      std::find_if(parts.begin(), parts.end(), [this](const auto& part) { return part->ID() == partID; });
  SetPart(found != parts.end() ? *found : nullptr);
}

void ConstructionPartView::SetPart(std::shared_ptr<ConstructionPart> part) {
  Listen(false);
  part_ = std::move(part);
  Listen(true);
  events.onPartChanged();
}

void ConstructionPartView::Listen(bool listen) {
  if (!part_) return;
  Follow<&ConstructionPartView::OnStateChanged>(part_->OnStateChanged, this, listen);
  Follow<&ConstructionPartView::OnProgressChanged>(part_->OnProgressChanged, this, listen);
}
