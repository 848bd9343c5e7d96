#pragma once
#include "engine/content/Asset.h"
#include "engine/reflect/Type.h"

class WorkerAvatar;
namespace engine {
class SceneObject;
}

/// What people and walls of a hall look like, for those who build one.
class IndoorVisualConfig : public engine::Asset {
  DESCRIBED(IndoorVisualConfig, engine::Asset)

 public:
  engine::Ref<::WorkerAvatar> workerAvatar;
  engine::Ref<engine::SceneObject> wallTemplateEven, wallTemplateOdd;  // they take turns

  ::WorkerAvatar* WorkerAvatar() const { return workerAvatar.Get(); }
  engine::SceneObject* WallTemplateEven() const { return wallTemplateEven.Get(); }
  engine::SceneObject* WallTemplateOdd() const { return wallTemplateOdd.Get(); }
};
