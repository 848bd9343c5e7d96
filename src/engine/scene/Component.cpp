#include "engine/scene/Component.h"

#include "engine/object/Log.h"
#include "engine/scene/Runtime.h"

namespace engine {

const std::string& Component::Name() const { return owner_->Name(); }

std::string Component::ToString() const { return (owner_ ? Name() + " " : "") + Object::ToString(); }

void Component::SetEnabled(bool enabled) {
  enabled_ = enabled;
  if (owner_) Refresh();
}

RoutineHandle Component::StartRoutine(Routine routine) {
  if (ended_ || !owner_->IsActive()) {
    LogError("A routine was started on an inactive object, and does not run", this);
    return {};
  }
  return routines_.Start(std::move(routine));
}

/// Brings it to where its object's activity and its own flag want it.
void Component::Refresh() {
  if (owner_->active_ && !awake_ && !ended_) {
    awake_ = true;
    detail::Guard("OnWake", this, [this] { OnWake(); });
  }
  const bool run = owner_->active_ && enabled_ && !ended_;
  if (run == running_) return;
  running_ = run;
  Runtime& runtime = Runtime::Current();
  if (run) {
    if (!(callbacks_ & kStart)) started_ = true;
    if (!started_) runtime.Join(*this, 0);
    for (int list = 1; list < kLists; ++list) {
      if (callbacks_ & (1 << list)) runtime.Join(*this, list);
    }
    detail::Guard("OnEnable", this, [this] { OnEnable(); });
  } else {
    for (int list = 0; list < kLists; ++list) {
      if (place_[list]) runtime.Leave(*this, list);
    }
    detail::Guard("OnDisable", this, [this] { OnDisable(); });
  }
}

/// The last it does. A callback may lead here once more: then the rest of it happens inside.
void Component::End() {
  ended_ = true;
  Refresh();
  if (std::exchange(awake_, false)) detail::Guard("OnDestroy", this, [this] { OnDestroy(); });
  StopAllRoutines();
}

void Attach(SceneObject& object, Component* component) {
  component->owner_ = &object;
  if (object.components_.empty()) object.components_.reserve(4);
  object.components_.push_back(component);
  if (component->callbacks_ & Component::kMoved) object.LocalToWorld();  // so that the next move is noticed
  if (object.active_) component->Refresh();
}

void Destroy(Component* component) {
  if (!component || !component->IsAlive() || component->ended_) return;
  component->End();
  if (!component->IsAlive()) return;  // its own callbacks have destroyed it
  std::erase(component->owner_->components_, component);
  Bury(component);
}

}  // namespace engine
