#include "app/view/FXController.h"

#include "engine/reflect/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "utility/presentation/BigTextSetter.h"
#include "utility/presentation/Pooling.h"

using engine::ParticleSystem;
using engine::SceneObject;
namespace Pooling = ElbrinExtra::Pooling::Pooling;

DESCRIBE(FXController) {
  type.Field<&FXController::cashTemplate>("cashTemplate");
  type.Field<&FXController::humanUpgradeTemplate>("humanUpgradeTemplate");
  type.Field<&FXController::machineUpgradeTemplate>("machineUpgradeTemplate");
  type.Field<&FXController::machineEvolveTemplate>("machineEvolveTemplate");
  type.Field<&FXController::forkliftUpgradeTemplate>("forkliftUpgradeTemplate");
  type.Field<&FXController::forestTruckUpgradeTemplate>("forestTruckUpgradeTemplate");
}

SceneObject* FXController::SpawnFX(SceneObject* original, engine::Transform* parent, glm::vec3 position) {
  if (!original || !IsActiveAndEnabled()) return nullptr;
  SceneObject* effect = Pooling::Spawn(original, parent);
  effect->SetPosition(position);
  return effect;
}

SceneObject* FXController::SpawnCashFX(glm::vec3 position, const SecuredDouble& value, int overrideEmitCount,
                                       engine::Transform* parent) {
  SceneObject* effect = SpawnFX(cashTemplate.Get(), parent, position);
  if (!effect) return nullptr;
  if (auto* text = effect->GetInChildren<BigTextSetter>(true)) {
    if (value > 0) {
      text->SetData(value.ToString());
    } else {
      text->ForceText("");
    }
  }
  std::int32_t authoredCount = -1;
  auto* particles = effect->Get<ParticleSystem>();
  if (overrideEmitCount > 0 && particles && !particles->bursts.empty()) {
    authoredCount = std::exchange(particles->bursts.front().count, overrideEmitCount);
  }
  StartRoutine(PoolWhenOver(effect, authoredCount));
  return effect;
}

SceneObject* FXController::SpawnTurnedFX(SceneObject* original, engine::Transform* parent, glm::vec3 position,
                                         glm::vec3 eulerAngles) {
  SceneObject* effect = SpawnFX(original, parent, position);
  if (!effect) return nullptr;
  effect->SetEuler(eulerAngles);
  StartRoutine(PoolWhenOver(effect));
  return effect;
}
SceneObject* FXController::SpawnForkliftUpgradeFX(engine::Transform* parent, glm::vec3 position,
                                                  glm::vec3 eulerAngles) {
  return SpawnTurnedFX(forkliftUpgradeTemplate.Get(), parent, position, eulerAngles);
}
SceneObject* FXController::SpawnForestTruckUpgradeFX(engine::Transform* parent, glm::vec3 position,
                                                     glm::vec3 eulerAngles) {
  return SpawnTurnedFX(forestTruckUpgradeTemplate.Get(), parent, position, eulerAngles);
}
SceneObject* FXController::SpawnUpgradeFX(engine::Transform* parent, glm::vec3 position,
                                          glm::vec3 eulerAngles, bool human) {
  const auto& original = human ? humanUpgradeTemplate : machineUpgradeTemplate;
  return SpawnTurnedFX(original.Get(), parent, position, eulerAngles);
}
SceneObject* FXController::SpawnEvolveFX(engine::Transform* parent, glm::vec3 position,
                                         glm::vec3 eulerAngles) {
  return SpawnTurnedFX(machineEvolveTemplate.Get(), parent, position, eulerAngles);
}

engine::Routine FXController::PoolWhenOver(engine::Ref<SceneObject> effect, std::int32_t authoredCount) {
  const engine::Ref<ParticleSystem> particles = effect->Get<ParticleSystem>();
  while (particles && !particles->IsDone()) co_await engine::NextFrame();
  if (particles && authoredCount >= 0) particles->bursts.front().count = authoredCount;
  if (effect) Pooling::Despawn(effect.Get());
}

std::vector<ParticleSystem*> FXController::FXs() const {
  std::vector<ParticleSystem*> all;
  for (const auto& original : {cashTemplate, humanUpgradeTemplate, machineUpgradeTemplate,
                               machineEvolveTemplate, forkliftUpgradeTemplate, forestTruckUpgradeTemplate}) {
    all.push_back(original ? original->Get<ParticleSystem>() : nullptr);
  }
  return all;
}

void FXController::ClearAll() {
  StopAllRoutines();
  for (ParticleSystem* original : FXs()) {
    if (original) Pooling::ClearPool(&original->Owner(), true);
  }
}
