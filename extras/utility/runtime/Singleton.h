#pragma once
#include <mutex>

#include "engine/object/Static.h"
#include "engine/scene/Scenes.h"

/// The base of a component T that exists once, is made when it is first asked for, and survives the loading
/// of scenes.
template <class T> class Singleton : public engine::Component {
 public:
  static T* Instance() {
    static std::recursive_mutex lock;
    const std::lock_guard guard(lock);
    engine::Ref<T>& instance = engine::Static<Shared>().instance;
    if (instance) return instance.Get();
    if (T* found = engine::Scenes::Current().FindFirst<T>()) {
      instance = found;
      return found;
    }
    engine::SceneObject* object = engine::Spawn("(singleton) " + engine::TypeName(typeid(T)));
    T* made = object->Add<T>();
    instance = made;
    made->OnCreateInstance();
    engine::Scenes::Current().KeepAcrossLoads(object);
    return made;
  }

  /// Whether any T has been destroyed.
  static bool IsDestroy() { return engine::Static<Shared>().applicationIsQuitting; }

  /// Comes when Instance() has made this one.
  virtual void OnCreateInstance() {}
  void OnDestroy() override { engine::Static<Shared>().applicationIsQuitting = true; }

 private:
  struct Shared {
    engine::Ref<T> instance;
    bool applicationIsQuitting = false;
  };
};

namespace Tavomir {

/// The same without a look around: whoever asks first has it made, and it is never made again.
template <class T> class Singleton : public engine::Component {
 public:
  static T* Instance() { return engine::Static<Lazy>().instance.Get(); }

 private:
  struct Lazy {
    engine::Ref<T> instance = CreateSingleton();
  };
  static T* CreateSingleton() {
    engine::SceneObject* object = engine::Spawn(engine::TypeName(typeid(T)) + " (singleton)");
    engine::Scenes::Current().KeepAcrossLoads(object);
    return object->Add<T>();
  }
};

}  // namespace Tavomir
