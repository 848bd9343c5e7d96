#include "utility/interface/InheritSorting.h"

#include <optional>

#include "engine/canvas/Canvas.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Renderer.h"
#include "utility/runtime/GetAllMeantToBeActive.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(InheritSorting) {
  type.Field<&InheritSorting::parentType>("parentType");
  type.Field<&InheritSorting::offsetLayer>("offsetLayer");
  type.Field<&InheritSorting::offsetOrder>("offsetOrder");
  type.Field<&InheritSorting::manualParent>("manualParent");
  type.Field<&InheritSorting::manualRenderers>("manualRenderers");
}
DESCRIBE(RelativeSortingOrder) { type.Field<&RelativeSortingOrder::relativeOrder>("relativeOrder"); }

namespace {

struct Sorting {
  int layer, order;
};

template <class T> T* Source(const InheritSorting& heir) {
  auto* manual = dynamic_cast<T*>(heir.manualParent.Get());
  return manual ? manual : heir.Owner().GetInParents<T>();
}

std::optional<Sorting> SortingAbove(const InheritSorting& heir) {
  if (heir.parentType == InheritSorting::ParentType::Renderer) {
    const auto* renderer = Source<Renderer>(heir);
    if (renderer) return Sorting{renderer->SortingLayer(), renderer->SortingOrder()};
  } else if (heir.parentType == InheritSorting::ParentType::Canvas) {
    const auto* canvas = Source<Canvas>(heir);
    if (canvas && (canvas->IsRoot() || canvas->OverridesSorting()))
      return Sorting{canvas->SortingLayer(), canvas->SortingOrder()};
  }
  return std::nullopt;
}

}  // namespace

void InheritSorting::OnEnable() {
  const std::optional<Sorting> above = SortingAbove(*this);
  if (!above) return;
  std::vector<Ref<Renderer>> targets = manualRenderers;
  if (targets.empty()) {
    const auto below = GetAllMeantToBeActive<Renderer>(Owner());
    targets.assign(below.begin(), below.end());
  }
  for (const Ref<Renderer>& target : targets) {
    if (!target) continue;
    target->SetSortingLayer(above->layer + offsetLayer);
    target->SetSortingOrder(above->order + offsetOrder);
  }
}

void RelativeSortingOrder::OnEnable() {
  const auto* canvas = Owner().GetInParents<Canvas>();
  if (!canvas) return;
  for (Renderer* renderer : GetAllMeantToBeActive<Renderer>(Owner())) {
    renderer->SetSortingOrder(canvas->SortingOrder() + relativeOrder);
  }
}

}  // namespace ElbrinExtra
