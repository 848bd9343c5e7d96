/*
 * Collects rectangles whose layout is out of date and arranges them in one go. Flag makes a
 * rectangle and those above it due on an axis, forgets their wanted sizes and queues the topmost
 * one. SettleAll empties that queue; Settle finishes the widths before the heights, and Arrange
 * runs the controllers from above to below, entering just the branches that are due. WantedSize
 * gathers what the components ask for and keeps the answer until the next Flag.
 */
#include "engine/canvas/Layout.h"

#include <algorithm>

#include "engine/canvas/LayoutElement.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(ILayoutElement) {}
DESCRIBE(ILayoutController) {}

namespace {

struct Queue {
  std::vector<Ref<RectTransform>> roots;  // above what is marked
};

constexpr int kMostRounds = 4;  // for rectangles whose sizes depend on each other

}  // namespace

void Layout::Flag(RectTransform& rect, int axis) {
  RectTransform* root = &rect;
  // The way up has no gaps: wanted sizes above may depend on this one, and Arrange reaches a due
  // rectangle only through due ones.
  for (RectTransform* above = root; above; above = above->Parent()) {
    above->layout_[axis].isDue = true;
    above->layout_[axis].isKnown = false;
    root = above;
  }
  // A root stands in the queue once. The axis flags are set before this test, because a queued
  // root may still lack the other axis.
  if (root->isQueued_) return;
  root->isQueued_ = true;
  Static<Queue>().roots.push_back(root);
}

void Layout::Mark(RectTransform& rect) {
  Flag(rect, 0);
  Flag(rect, 1);
}

void Layout::Mark(const Component& component) {
  // A component without an owner, or on an object without a rectangle, has nothing to mark.
  RectTransform* rect = component.HasOwner() ? RectTransform::Of(component.Owner()) : nullptr;
  if (rect) Mark(*rect);
}

void Layout::NoteSize(RectTransform& rect, int axis) {
  Flag(rect, axis);
  if (axis == 0) Flag(rect, 1);  // texts wrap
}

void Layout::SettleAll() {
  Queue& queue = Static<Queue>();
  // Rectangles that keep disturbing each other stop here after the last round. What is still
  // queued then waits for the next call.
  for (int round = 0; round < kMostRounds && !queue.roots.empty(); ++round) {
    // The queue is emptied before the loop, so marks made during the layout go into a fresh list
    // for the next round and don't disturb this one.
    for (const Ref<RectTransform>& root : std::exchange(queue.roots, {})) {
      if (!root) continue;
      // Cleared before settling, or a mark from within could not queue the root again. An inactive
      // root leaves the queue as well, but its axes stay due.
      root->isQueued_ = false;
      if (root->Owner().IsActive()) Settle(*root);
    }
  }
}

void Layout::Settle(RectTransform& rect) {
  for (int axis = 0; axis < 2; ++axis) {
    bool& isDue = rect.layout_[axis].isDue;
    // Forced, so that a direct call arranges this rectangle even if nothing is marked. Arrange
    // clears it, and a change further down sets it again and brings another round.
    isDue = true;
    for (int round = 0; isDue && round < kMostRounds; ++round) Arrange(rect, axis);
  }
}

/// Once from above to below. What changes above meanwhile is due in the next round of the whole: rounds
/// within rounds would multiply with each floor.
void Layout::Arrange(RectTransform& rect, int axis) {
  const SceneObject& object = rect.Owner();
  std::vector<ILayoutController*> controllers;
  for (Component* component : object.Components()) {
    auto* controller = component->Enabled() ? dynamic_cast<ILayoutController*>(component) : nullptr;
    if (controller) controllers.push_back(controller);
  }
  // Those that size their own rectangle go first, so that the others share out the new size among
  // the children. Within both groups the order of the components stays.
  std::stable_partition(controllers.begin(), controllers.end(),
                        [](auto* c) { return c->IsSelfController(); });
  for (ILayoutController* controller : controllers) {
    detail::Guard("layout", &rect, [controller, axis] { controller->LayOut(axis); });
  }
  // Between the two steps on purpose: marks that the controllers have just caused here are
  // settled, while one that comes up from the children below must remain for the next round.
  rect.layout_[axis].isDue = false;
  // The list is read afresh at each step, so no iterator goes stale if a layout changes the
  // children.
  for (std::size_t i = 0; i < object.Children().size(); ++i) {
    const SceneObject* child = object.Children()[i];
    RectTransform* below = child->ActiveSelf() ? RectTransform::Of(*child) : nullptr;
    if (below && below->layout_[axis].isDue) Arrange(*below, axis);
  }
}

LayoutSize Layout::WantedSize(RectTransform& rect, int axis) {
  RectTransform::AxisLayout& state = rect.layout_[axis];
  if (state.isKnown) return state.wanted;
  LayoutSize wanted;
  // One for each part, so that components can refine each other: if an image prefers 80 at
  // priority 0 and an element at priority 1 says just a least size of 50, the result is 50 and 80.
  int priorities[3] = {-1, -1, -1};
  for (Component* component : rect.Owner().Components()) {
    auto* element = component->Enabled() ? dynamic_cast<ILayoutElement*>(component) : nullptr;
    if (!element) continue;
    const LayoutSize size = element->WantedSize(axis);
    const int priority = element->LayoutPriority();
    int* last = priorities;
    for (float LayoutSize::*part : {&LayoutSize::min, &LayoutSize::preferred, &LayoutSize::flexible}) {
      if (size.*part >= 0 && priority >= *last) {
        wanted.*part = priority > *last ? size.*part : std::max(wanted.*part, size.*part);
        *last = priority;
      }
      ++last;
    }
  }
  wanted.min = std::max(wanted.min, 0.0f);
  // Groups share out room between the least and the preferred size, so the second must not be the
  // smaller one.
  wanted.preferred = std::max(wanted.preferred, wanted.min);
  wanted.flexible = std::max(wanted.flexible, 0.0f);
  state.wanted = wanted;
  state.isKnown = true;
  return wanted;
}

float Layout::OwnSize(RectTransform& rect, int axis) {
  // Groups ask this before Arrange has come down to the child, so the child's self-controllers run
  // now; otherwise the size would be the one from before.
  for (Component* component : rect.Owner().Components()) {
    auto* controller = component->Enabled() ? dynamic_cast<ILayoutController*>(component) : nullptr;
    if (controller && controller->IsSelfController()) controller->LayOut(axis);
  }
  return rect.Size()[axis];
}

std::vector<RectTransform*> Layout::ChildrenOf(const RectTransform& rect) {
  std::vector<RectTransform*> children;
  for (SceneObject* child : rect.Owner().Children()) {
    if (!child->ActiveSelf()) continue;
    RectTransform* below = RectTransform::Of(*child);
    if (!below && child->Get<ILayoutElement>())
      below = &RectTransform::Need(*child);  // it has slept until now
    if (!below) continue;
    // A disabled element has no say, so its wish to be ignored does not count either.
    const auto* element = child->Get<LayoutElement>();
    if (!element || !element->Enabled() || !element->IgnoresLayout()) children.push_back(below);
  }
  return children;
}

}  // namespace engine
