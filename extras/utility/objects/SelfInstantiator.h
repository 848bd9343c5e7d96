#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

/// Fills its object with a copy of a template.
class SelfInstantiator : public engine::Component {
  DESCRIBED(SelfInstantiator, engine::Component)

 public:
  engine::Ref<engine::SceneObject> prefab;
  bool clearAll = true;        // what stood there before goes
  bool resetTransform = true;  // the copy stands where its parent does
  bool onAwake = true;
  bool onlyOnce = true;

  void DoInstantiate();
  void OnWake() override;

 private:
  bool instanced_ = false;
};

}  // namespace ElbrinExtra
