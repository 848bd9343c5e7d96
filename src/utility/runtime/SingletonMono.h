#pragma once
#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/scene/Scenes.h"
#include "utility/runtime/ObjectUtils.h"

namespace ElbrinExtra {

/// The base of a component T that exists once in a scene: `class Hud : public SingletonMono<Hud>`.
template <class T> class SingletonMono : public engine::Component {
 public:
  /// The registered instance. When there is none, or it has ended, one is looked for, on inactive objects
  /// too.
  static T* Current() {
    engine::Ref<T>& current = Registered();
    if (!current) {
      T* found = engine::Scenes::Current().FindFirst<T>();
      if (!found) found = ObjectUtils::GetSceneObjectOfType<T>();
      if (found) found->Become();
    }
    return current.Get();
  }

  /// It has become the instance. It comes once, and before OnWake when somebody asked for it earlier.
  virtual void OnNewSingletonInstance() {}

  /// Override it with a call of this one first.
  void OnWake() override {
    if (const engine::Ref<T>& current = Registered(); current && current.Get() != this) {
      engine::LogError("Multiple SingletonMono of " + ToString());
    } else {
      Become();
    }
  }

 private:
  static engine::Ref<T>& Registered() { return engine::Static<engine::Ref<T>>(); }

  void Become() {
    Registered() = static_cast<T*>(this);
    if (!std::exchange(instanced_, true)) OnNewSingletonInstance();
  }

  bool instanced_ = false;
};

}  // namespace ElbrinExtra
