#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/reflect/Type.h"
#include "utility/runtime/SingletonMono.h"

class WorldVisual;
namespace Zumo::AssetManager {
class AssetManager;
}
namespace Corvane::Idle {
class Universe;
class World;
}  // namespace Corvane::Idle

/// Begins the universe with its scene, and keeps what is seen of the current world: another one comes with
/// each change of worlds and each prestige.
class UniverseController : public ElbrinExtra::SingletonMono<UniverseController> {
  DESCRIBED(UniverseController, engine::Component)

 public:
  std::vector<engine::Ref<engine::SceneObject>> lateTemplates;  // copied when the first world is shown

  /// While the saved game is replaced by a copy from elsewhere.
  static bool IsReloadingData();

  /// Null without one.
  Corvane::Idle::Universe* Universe() const;
  /// Null between two worlds, and for a world without a picture.
  ::WorldVisual* WorldVisual() const { return worldVisual_.Get(); }
  engine::Event<::WorldVisual*> OnWorldVisualSpawned;

  /// For the screens, which stand above: they cover what is not there yet, and change with the view.
  enum class Moment : std::uint8_t { WorldShown, BeforePrestige, Prestiged, FirstPersonToggled };
  static engine::Event<UniverseController&, Moment>& Happened();

  using Completion = std::function<void()>;
  /// Saves this world and leaves it for another. While that is going on, a second call only logs an error.
  void SwitchWorld(int index, Completion onComplete = {});
  void SwitchWorld(Corvane::Idle::World& world, Completion onComplete = {});
  /// The player is about to leave the game.
  void OnQuitGame();

  void SpawnWorldCurrent();
  void SpawnWorld(const ::WorldVisual* original);
  void ClearCurrentWorld();
  /// With all that flies and glitters in it, and all screens that are open.
  void ClearAll();
  void DismissAllUIs();
  /// Gives the memory back that the world before this one took.
  void AfterHeavyLoadOperation();

  bool IsFirstPerson() const { return isFirstPerson_; }
  /// The other view, or this one.
  void ToggleFirstPerson(std::optional<bool> force = {});

  void OnNewSingletonInstance() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowWorld();
  void OnWorldSwitched();
  void OnBeforeCurrentWorldPrestige(Corvane::Idle::World&);
  void OnCurrentWorldPrestige(Corvane::Idle::World& world);
  void OnCloudSaveReloadBegin();
  void OnCloudSaveReloadEnd();
  void Asset_OnVariantChanged(Zumo::AssetManager::AssetManager*, std::int32_t);

  engine::Ref<::WorldVisual> worldVisual_;
  bool isFirstPerson_ = false;
};
