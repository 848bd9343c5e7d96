#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Takes others along when it ends: scene objects, components and assets.
class InstancedObjectsDestroyer : public engine::Component {
  DESCRIBED(InstancedObjectsDestroyer, engine::Component)

 public:
  void AddObject(engine::Object* object) { instancedObjects_.emplace_back(object); }
  void OnDestroy() override;

 private:
  std::vector<engine::Ref<engine::Object>> instancedObjects_;
};
