#pragma once
#include <optional>

#include "engine/reflect/Type.h"
#include "utility/runtime/SingletonMono.h"

class WorldVisual;
namespace Zumo::AssetManager {
class AssetManager;
}
namespace Corvane::Idle {
class World;
}

/// Keeps what is seen of the current world: another one comes with each change of worlds and each prestige.
class UniverseController : public ElbrinExtra::SingletonMono<UniverseController> {
  DESCRIBED(UniverseController, engine::Component)

 public:
  /// While the saved game is replaced by a copy from elsewhere.
  static bool IsReloadingData();

  /// Null between two worlds, and for a world without a picture.
  ::WorldVisual* WorldVisual() const { return worldVisual_.Get(); }
  engine::Event<::WorldVisual*> OnWorldVisualSpawned;

  void SpawnWorldCurrent();
  void SpawnWorld(const ::WorldVisual* original);
  void ClearCurrentWorld();

  bool IsFirstPerson() const { return isFirstPerson_; }
  /// The other view, or this one.
  void ToggleFirstPerson(std::optional<bool> force = {});

  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowWorld();
  void OnBeforeCurrentWorldPrestige(Corvane::Idle::World&) { ClearCurrentWorld(); }
  void OnCurrentWorldPrestige(Corvane::Idle::World& world);
  void Asset_OnVariantChanged(Zumo::AssetManager::AssetManager*, std::int32_t);

  engine::Ref<::WorldVisual> worldVisual_;
  bool isFirstPerson_ = false;
};
