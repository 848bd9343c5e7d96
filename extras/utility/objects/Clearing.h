#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

/// Destroys what stands below its object.
class SelfClearer : public engine::Component {
  DESCRIBED(SelfClearer, engine::Component)

 public:
  bool clearOnAwake = false;
  void Clear();
  void OnWake() override;
};

/// Destroys its object at the end of the frame.
class SelfDestroyer : public engine::Component {
  DESCRIBED(SelfDestroyer, engine::Component)

 public:
  bool destroyOnStart = false;
  void Destroy() { DestroyLater(&Owner()); }
  void OnStart() override;
};

/// Destroys its object as soon as nothing stands below it.
class DestroyWhenEmpty : public engine::Component {
  DESCRIBED(DestroyWhenEmpty, engine::Component)

 public:
  void OnFrame() override;
};

}  // namespace ElbrinExtra
