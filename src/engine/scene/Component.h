#pragma once
#include <cstdint>
#include <string>
#include <type_traits>

#include "engine/object/Object.h"
#include "engine/routine/Routine.h"

namespace engine {

class SceneObject;

/// What a scene object can do. Its life: filled with its fields, OnWake (once, when its object first becomes
/// active), OnEnable, OnStart (once, before its first frame), OnFrame, OnLate and OnPhysics again and again,
/// OnDisable, OnDestroy. It may change, disable or destroy anything, itself included, from all of them.
/// Override them publicly: the engine calls only what a class overrides.
class Component : public Object {
 public:
  Component() : routines_(*this) {}

  virtual void OnWake() {}
  virtual void OnEnable() {}
  virtual void OnStart() {}
  virtual void OnFrame() {}
  virtual void OnLate() {}
  virtual void OnPhysics() {}
  virtual void OnDisable() {}
  virtual void OnDestroy() {}
  /// The world pose of its object is another than when it was last read. It comes in the middle of a move:
  /// only take note.
  virtual void OnMoved() {}
  /// Its object, or one above it, has another parent or another place among its siblings.
  virtual void OnHierarchyChanged() {}
  virtual void OnPause(bool /*paused*/) {}
  virtual void OnQuit() {}

  SceneObject& Owner() const { return *owner_; }
  bool HasOwner() const { return owner_; }  // not yet while its fields are filled
  const std::string& Name() const;
  bool Enabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  bool IsActiveAndEnabled() const { return running_; }

  /// Runs the routine to its first wait inside this call. It ends with this component, and when the object
  /// becomes inactive; disabling the component alone does not end it.
  RoutineHandle StartRoutine(Routine routine);
  void StopAllRoutines() { routines_.StopAll(); }

  std::string ToString() const override;

 protected:
  /// Called from OnWake: this one has nothing to do late in a frame, though others of its class have.
  void SkipLate() { callbacks_ &= ~kLate; }

 private:
  friend class SceneObject;
  friend class Runtime;
  friend void Destroy(Component* component);
  template <class T> friend T* NewObject();
  friend void Attach(SceneObject& object, Component* component);

  /// Which of its functions a class overrides, so that nobody calls empty ones.
  enum Callback : std::uint8_t {
    kStart = 1,
    kFrame = 2,
    kLate = 4,
    kPhysics = 8,
    kMoved = 16,
    kHierarchy = 32
  };
  static constexpr int kLists = 4;  // the first four have a list in the runtime
  template <class T> static constexpr std::uint8_t CallbacksOf() {
    using Base = void (Component::*)();
    return (std::is_same_v<decltype(&T::OnStart), Base> ? 0 : kStart) |
           (std::is_same_v<decltype(&T::OnFrame), Base> ? 0 : kFrame) |
           (std::is_same_v<decltype(&T::OnLate), Base> ? 0 : kLate) |
           (std::is_same_v<decltype(&T::OnPhysics), Base> ? 0 : kPhysics) |
           (std::is_same_v<decltype(&T::OnMoved), Base> ? 0 : kMoved) |
           (std::is_same_v<decltype(&T::OnHierarchyChanged), Base> ? 0 : kHierarchy);
  }

  void Refresh();
  void End();

  SceneObject* owner_ = nullptr;
  RoutineHost routines_;
  std::uint32_t place_[kLists] = {};  // in the runtime's lists: one more than the index
  std::uint8_t callbacks_ = 0;
  bool enabled_ = true, awake_ = false, running_ = false, started_ = false, ended_ = false;
};

/// A new object of any class, as the engine needs it. Components are made only with this.
template <class T> T* NewObject() {
  auto* object = new T;
  if constexpr (std::is_base_of_v<Component, T>) object->callbacks_ = Component::CallbacksOf<T>();
  return object;
}

/// Gives a new component to an object; it wakes inside this call when the object is active.
void Attach(SceneObject& object, Component* component);

void Destroy(Component* component);       // at once
void DestroyLater(Component* component);  // at the end of the frame

}  // namespace engine
