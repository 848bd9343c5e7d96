#pragma once
#include <functional>
#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Static.h"
#include "engine/scene/Scenes.h"
#include "engine/time/FrameTime.h"

namespace engine {

/// One run of the game: it owns everything that lives, and moves time.
class Runtime {
 public:
  explicit Runtime(std::uint64_t seed = 1);
  ~Runtime();
  Runtime(const Runtime&) = delete;
  static Runtime& Current();

  /// The only way in which time passes.
  void Frame(float seconds);
  bool InFrame() const { return inFrame_; }

  void Pause(bool paused);  // the application goes to the background, or returns
  void Quit() { quitting_ = true; }
  bool IsQuitting() const { return quitting_; }

  // Where other parts of the engine do their share of a frame.
  Event<> Input;       // first of all
  Event<> Physics;     // in each physics step, after the components
  Event<> Tweens;      // after frames and routines
  Event<> LateTweens;  // after the late pass
  Event<> Settled;     // nothing moves any more: rectangles are laid out
  Event<> Picture;     // last of all

 private:
  friend class Component;
  friend class SceneObject;
  friend void DestroyLater(SceneObject* object);
  friend void DestroyLater(Component* component);

  struct List {
    std::vector<Component*> components;  // null where one has left
    bool holes = false;
  };

  void Join(Component& component, int list);
  void Leave(Component& component, int list);
  void Start();
  template <void (Component::*callback)()> void Pass(int list, const char* name);
  void Raise(Event<>& phase, const char* name);
  void DestroyDeferred();

  List lists_[Component::kLists];  // start, frame, late, physics
  std::vector<Ref<Object>> later_;
  double physicsDue_ = 0;
  bool inFrame_ = false, quitting_ = false;
};

namespace detail {
/// Inside a catch: writes what was thrown, and from where.
void ReportFailure(const char* where, const Object* who) noexcept;

/// Runs one callback as an island: what it throws ends it alone.
template <class F> void Guard(const char* where, const Object* who, F&& function) {
  try {
    function();
  } catch (...) {
    ReportFailure(where, who);
  }
}
}  // namespace detail

}  // namespace engine
