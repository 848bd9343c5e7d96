#include "utility/objects/ChildrenSwapper.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(ChildrenSwapper) { type.Method<&ChildrenSwapper::UpdateLayout>("UpdateLayout"); }

/// Those below its object that are seen when this one is.
std::vector<StateToggler*> ChildrenSwapper::Togglers() const {
  std::vector<StateToggler*> togglers = Owner().GetAllInChildren<StateToggler>(true);
  std::erase_if(togglers, [this](const StateToggler* toggler) {
    const SceneObject* object = &toggler->Owner();
    if (object == &Owner()) return true;
    while (object != &Owner() && object->ActiveSelf()) object = object->Parent();
    return object != &Owner();
  });
  return togglers;
}

void ChildrenSwapper::OnStart() {
  stateTogglers.clear();
  for (StateToggler* toggler : Togglers()) {
    stateTogglers.emplace_back(toggler);
    toggler->StateChanged.Set<&ChildrenSwapper::HandleOnStateChanged>(this);
    toggler->index = toggler->Owner().SiblingIndex();
  }
  UpdateLayout();
}

void ChildrenSwapper::UpdateLayout() {
  for (const Ref<StateToggler>& toggler : stateTogglers) {
    if (!toggler || toggler->state) continue;
    SceneObject& object = toggler->Owner();
    if (object.Parent() != &Owner()) object.SetParent(&Owner());
    object.SetSiblingIndex(static_cast<int>(Owner().Children().size()) - 1);
  }

  std::vector<StateToggler*> on = Togglers();
  on.erase(std::find_if(on.begin(), on.end(), [](const auto* toggler) { return !toggler->state; }), on.end());
  std::vector<int> places;
  for (const StateToggler* toggler : on) places.push_back(toggler->Owner().SiblingIndex());
  std::stable_sort(on.begin(), on.end(), [](const auto* a, const auto* b) { return a->index < b->index; });
  for (std::size_t i = 0; i < on.size(); ++i) on[i]->Owner().SetSiblingIndex(places[i]);
}

DESCRIBE(SiblingIndexCaller) {
  type.Field<&SiblingIndexCaller::onCalled>("onCalled");
  type.Method<&SiblingIndexCaller::Call>("Call");
}

void SiblingIndexCaller::Call() { onCalled(Owner().SiblingIndex()); }

}  // namespace ElbrinExtra
