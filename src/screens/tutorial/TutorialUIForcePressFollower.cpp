#include "screens/tutorial/TutorialUIForcePressFollower.h"

#include <algorithm>

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"

DESCRIBE(TutorialUIForcePressFollower) {
  type.Field<&TutorialUIForcePressFollower::follower>("follower");
  type.Method<&TutorialUIForcePressFollower::Refresh>("Refresh");
}

namespace {

struct Forces {
  std::vector<TutorialUIForcePressFollower::Rect> rects;  // the latest is the last
  engine::Event<> changed;
};
Forces& All() { return engine::Static<Forces>(); }

void Remove(const TutorialUIForcePressFollower::Rect& rect) {
  std::erase_if(All().rects, [&rect](const auto& one) { return !one || one == rect; });
}

}  // namespace

const std::vector<TutorialUIForcePressFollower::Rect>& TutorialUIForcePressFollower::ForceRects() {
  return All().rects;
}
engine::Event<>& TutorialUIForcePressFollower::OnStaticChanged() { return All().changed; }

TutorialUIForcePressFollower::Rect TutorialUIForcePressFollower::CurrentForceRect() {
  const auto& rects = All().rects;
  const auto last = std::find_if(rects.rbegin(), rects.rend(), [](const Rect& rect) { return rect.Get(); });
  return last == rects.rend() ? Rect() : *last;
}

void TutorialUIForcePressFollower::RegisterForce(const Rect& rect) {
  Remove(rect);
  All().rects.push_back(rect);
  All().changed();
}
void TutorialUIForcePressFollower::UnregisterForce(const Rect& rect) {
  Remove(rect);
  All().changed();
}

void TutorialUIForcePressFollower::Refresh() {
  if (!follower) return;
  follower->SetTarget(CurrentForceRect());
  follower->DoFollow();  // it may only begin to show now
}

void TutorialUIForcePressFollower::OnEnable() {
  OnStaticChanged().Set<&TutorialUIForcePressFollower::Refresh>(this);
  Refresh();
}
void TutorialUIForcePressFollower::OnDisable() {
  OnStaticChanged().Remove<&TutorialUIForcePressFollower::Refresh>(this);
}
