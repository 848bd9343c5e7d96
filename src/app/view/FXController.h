#pragma once
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"
#include "utility/runtime/SingletonMono.h"

namespace engine {
class ParticleSystem;
}

/// Shows effects in the world. They are copies of templates, which go back to their pools when they are over.
class FXController : public ElbrinExtra::SingletonMono<FXController> {
  DESCRIBED(FXController, engine::Component)

 public:
  engine::Ref<engine::SceneObject> cashTemplate;  // particles, with a BigTextSetter below
  engine::Ref<engine::SceneObject> humanUpgradeTemplate, machineUpgradeTemplate, machineEvolveTemplate;
  engine::Ref<engine::SceneObject> forkliftUpgradeTemplate,
      forestTruckUpgradeTemplate;  // particles, like these

  /// A burst of coins with what it was worth. Above 0, `overrideEmitCount` takes the place of the first
  /// burst's number. Null when nothing is to be shown.
  engine::SceneObject* SpawnCashFX(glm::vec3 position, const SecuredDouble& value, int overrideEmitCount = -1,
                                   engine::Transform* parent = nullptr);
  // For vehicles that are new, or have become better.
  engine::SceneObject* SpawnForkliftUpgradeFX(engine::Transform* parent, glm::vec3 position,
                                              glm::vec3 eulerAngles);
  engine::SceneObject* SpawnForestTruckUpgradeFX(engine::Transform* parent, glm::vec3 position,
                                                 glm::vec3 eulerAngles);
  /// For a machine that has become better, or for somebody who works there.
  engine::SceneObject* SpawnUpgradeFX(engine::Transform* parent, glm::vec3 position, glm::vec3 eulerAngles,
                                      bool human);
  /// For a machine that has got new works.
  engine::SceneObject* SpawnEvolveFX(engine::Transform* parent, glm::vec3 position, glm::vec3 eulerAngles);
  /// The particles of all templates, in the order in which they stand above. Null for those without any.
  std::vector<engine::ParticleSystem*> FXs() const;
  void ClearAll();

 private:
  engine::SceneObject* SpawnFX(engine::SceneObject* original, engine::Transform* parent, glm::vec3 position);
  engine::SceneObject* SpawnTurnedFX(engine::SceneObject* original, engine::Transform* parent,
                                     glm::vec3 position, glm::vec3 eulerAngles);
  engine::Routine PoolWhenOver(engine::Ref<engine::SceneObject> effect, std::int32_t authoredCount = -1);
};
