#pragma once
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"
#include "utility/runtime/SingletonMono.h"

/// Shows effects in the world. They are copies of templates, which go back to their pools when they are over.
class FXController : public ElbrinExtra::SingletonMono<FXController> {
  DESCRIBED(FXController, engine::Component)

 public:
  engine::Ref<engine::SceneObject> cashTemplate;  // particles, with a BigTextSetter below

  /// A burst of coins with what it was worth. Above 0, `overrideEmitCount` takes the place of the first
  /// burst's number. Null when nothing is to be shown.
  engine::SceneObject* SpawnCashFX(glm::vec3 position, const SecuredDouble& value, int overrideEmitCount = -1,
                                   engine::Transform* parent = nullptr);
  void ClearAll();

 private:
  engine::SceneObject* SpawnFX(engine::SceneObject* original, engine::Transform* parent, glm::vec3 position);
  engine::Routine PoolWhenOver(engine::Ref<engine::SceneObject> effect, std::int32_t authoredCount);
};
