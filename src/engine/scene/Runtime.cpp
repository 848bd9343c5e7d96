/*
 * Runs a frame in fixed phases: clock, input, physics steps, starts, frame callbacks, waiting
 * routines, late callbacks, then destruction and pictures. Components join numbered lists, 0 for
 * starts, 1 for frames, 2 for late calls and 3 for physics, and the passes walk these by index so
 * that callbacks may join or leave meanwhile. Runtime::Current() throws unless a Runtime exists,
 * and a second one cannot be made beside it.
 */
#include "engine/scene/Runtime.h"

#include <exception>
#include <stdexcept>
#include <string>

#include "engine/base/Random.h"
#include "engine/object/Log.h"
#include "engine/routine/Scheduler.h"

namespace engine {
namespace {

Runtime* current = nullptr;

}  // namespace

// Call it only inside a catch: the bare throw picks up the exception in flight, and without one it
// ends the program.
void detail::ReportFailure(const char* where, const Object* who) noexcept {
  try {
    throw;
  } catch (const std::exception& e) {
    LogError(std::string(where) + " failed: " + e.what(), who);
  } catch (...) {
    LogError(std::string(where) + " failed", who);
  }
}

Runtime::Runtime(std::uint64_t seed) {
  if (current) throw std::logic_error("there is one Runtime at a time");
  current = this;
  Time() = FrameTime();
  Random::Shared().Seed(seed);
  Scheduler::Current();  // the first static is the last to end
  Scenes::Current();
}

Runtime::~Runtime() {
  quitting_ = true;
  for (Component* component : Scenes::Current().FindAll<Component>()) {
    if (component->IsActiveAndEnabled())
      detail::Guard("OnQuit", component, [component] { component->OnQuit(); });
  }
  Scenes::Current().DestroyAllObjects();
  Scheduler::Current().FreeStopped();
  FreeTheDead();
  EndStatics(&FreeTheDead);
  // Cleared last, because a component that ends still needs Current() to leave its lists.
  current = nullptr;
}

Runtime& Runtime::Current() {
  if (!current) throw std::logic_error("there is no Runtime");
  return *current;
}

void Runtime::Join(Component& component, int list) {
  if (component.place_[list]) return;
  auto& components = lists_[list].components;
  components.push_back(&component);
  component.place_[list] = static_cast<std::uint32_t>(components.size());
}

// The component must be in the list, since a place of 0 would index before its start. The hole
// keeps the other places and a running pass valid.
void Runtime::Leave(Component& component, int list) {
  lists_[list].components[component.place_[list] - 1] = nullptr;
  lists_[list].holes = true;
  component.place_[list] = 0;
}

void Runtime::Start() {
  List& list = lists_[0];
  for (std::size_t i = 0; i < list.components.size(); ++i) {  // also those that a start brings in
    Component* component = list.components[i];
    if (!component) continue;
    // Out of the list and marked as started before the call, so that OnStart may disable and
    // enable its own component without being queued again.
    Leave(*component, 0);
    component->started_ = true;
    detail::Guard("OnStart", component, [component] { component->OnStart(); });
  }
  list.components.clear();
  list.holes = false;
}

template <void (Component::*callback)()> void Runtime::Pass(int index, const char* name) {
  List& list = lists_[index];
  // Those that join during the pass wait for the next one.
  const std::size_t count = list.components.size();
  for (std::size_t i = 0; i < count; ++i) {
    Component* component = list.components[i];
    if (!component || !component->started_) continue;
    detail::Guard(name, component, [component] { (component->*callback)(); });
  }
  if (!list.holes) return;
  std::uint32_t kept = 0;
  for (Component* component : list.components) {
    if (!component) continue;
    list.components[kept] = component;
    // Places are one more than the index: of A, a hole and B, A keeps 1 and B gets 2.
    component->place_[index] = ++kept;
  }
  list.components.resize(kept);
  list.holes = false;
}

void Runtime::Raise(Event<>& phase, const char* name) {
  detail::Guard(name, nullptr, [&phase] { phase(); });
}

void Runtime::Frame(float seconds) {
  FrameTime& time = Time();
  Scheduler& scheduler = Scheduler::Current();
  inFrame_ = true;
  ++time.frame;
  time.realDelta = seconds;
  time.delta = seconds * time.scale;
  time.realNow += time.realDelta;
  time.now += time.delta;
  Raise(Input, "input");

  if (time.scale > 0 && time.physicsStep > 0) {
    // Time left over stays for later frames: from 0 due, a delta of 0.625 with a step of 0.25
    // gives two steps and keeps 0.125.
    for (physicsDue_ += time.delta; physicsDue_ >= time.physicsStep; physicsDue_ -= time.physicsStep) {
      Pass<&Component::OnPhysics>(3, "OnPhysics");
      Raise(Physics, "physics");
      scheduler.StepPhysics();
    }
  }
  Start();
  Pass<&Component::OnFrame>(1, "OnFrame");
  scheduler.StepFrame();
  Raise(Tweens, "tweens");
  Pass<&Component::OnLate>(2, "OnLate");
  Raise(LateTweens, "late tweens");
  scheduler.StepEndOfFrame();

  DestroyDeferred();
  inFrame_ = false;
  Scenes::Current().Update();
  // After DestroyDeferred, as ending a component stops its routines.
  scheduler.FreeStopped();
  FreeTheDead();
  Raise(Settled, "layout");
  Raise(Picture, "picture");
}

void Runtime::DestroyDeferred() {
  // Taken out whole, so what gets marked during these destructions waits for the next call.
  const auto later = std::exchange(later_, {});
  for (const Ref<Object>& ref : later) {
    if (auto* object = dynamic_cast<SceneObject*>(ref.Get())) {
      Destroy(object);
    } else if (auto* component = dynamic_cast<Component*>(ref.Get())) {
      Destroy(component);
    }
  }
}

void DestroyLater(SceneObject* object) {
  if (object && object->IsAlive()) Runtime::Current().later_.push_back(object);
}

void DestroyLater(Component* component) {
  if (component && component->IsAlive()) Runtime::Current().later_.push_back(component);
}

void Runtime::Pause(bool paused) {
  for (Component* component : Scenes::Current().FindAll<Component>()) {
    if (component->IsActiveAndEnabled()) {
      detail::Guard("OnPause", component, [component, paused] { component->OnPause(paused); });
    }
  }
}

}  // namespace engine
