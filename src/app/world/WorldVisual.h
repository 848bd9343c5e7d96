#pragma once
#include <optional>
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/base/Bounds.h"
#include "engine/reflect/Type.h"

class AVehicleGroup;
class ConstructionSection;
class Indoor;
class OrderRunner;
class Outdoor;
class RewardRunner;
class WorldBoundsComponent;
class WorldCam;
class WorldFirstPersonCam;
namespace Corvane::Idle {
class World;
}
namespace engine {
class Camera;
}

/// The root of what is seen of a world. All below it that takes part in the world begins with it, those
/// nearer to the root first, and ends with it.
class WorldVisual : public engine::Component {
  DESCRIBED(WorldVisual, engine::Component)

 public:
  /// The one that began last, or was enabled.
  static WorldVisual* Active();

  engine::Ref<Corvane::Idle::World> data;
  bool initIncludeDisabled = true;  // disabled components take part as well

  Corvane::Idle::World* Data() const { return data.Get(); }
  bool HasInit() const { return hasInit_; }
  bool HasShutdown() const { return hasShutdown_; }

  // Its parts, also those that are inactive; null for what it does not have.
  WorldCam* Cam() const { return Part(cam_); }
  WorldFirstPersonCam* FirstPersonCam() const;
  ::Outdoor* Outdoor() const { return Part(outdoor_); }
  ::Indoor* Indoor() const { return Part(indoor_); }
  ::ConstructionSection* ConstructionSection() const { return Part(construction_); }
  ::OrderRunner* OrderRunner() const { return Part(orderRunner_); }
  ::RewardRunner* RewardRunner() const { return Part(rewardRunner_); }
  const std::vector<engine::Ref<AVehicleGroup>>& VehicleGroups() const;
  const std::vector<engine::Ref<WorldBoundsComponent>>& BoundsComps() const;

  void ToggleFirstPerson(bool firstPerson);
  engine::Camera* ActiveCamera() const;
  const engine::Bounds& ViewableBounds() const { return BoundsFor(false, viewableBounds_); }
  const engine::Bounds& FirstPersonBounds() const { return BoundsFor(true, firstPersonBounds_); }
  void ResetViewableBounds();

  std::vector<IWorldSub*> GetOrderedSubMonos() const;
  /// Shows what an absence has earned, if there is any and the player can take it now. Otherwise the world
  /// owes it until the next time.
  void CheckOfflineBonus();

  void OnWake() override { Init(); }
  void OnEnable() override;
  void OnDestroy() override { Shutdown(); }
  void OnPause(bool paused) override;

 private:
  template <class T> T* Part(engine::Ref<T>& cache) const;
  template <class T> using List = ElbrinExtra::ObjectExtensions::CachedList<T>;
  const engine::Bounds& BoundsFor(bool firstPerson, std::optional<engine::Bounds>& cache) const;
  void ForEachSub(void (IWorldSub::*step)());
  void Init();
  void Shutdown();

  bool hasInit_ = false, hasShutdown_ = false;
  mutable engine::Ref<WorldCam> cam_;
  mutable List<WorldFirstPersonCam> fpCams_;  // most worlds have none, and each frame asks
  mutable engine::Ref<::Outdoor> outdoor_;
  mutable engine::Ref<::Indoor> indoor_;
  mutable engine::Ref<::ConstructionSection> construction_;
  mutable engine::Ref<::OrderRunner> orderRunner_;
  mutable engine::Ref<::RewardRunner> rewardRunner_;
  mutable List<AVehicleGroup> vehicleGroups_;
  mutable List<WorldBoundsComponent> boundsComps_;
  mutable std::optional<engine::Bounds> viewableBounds_, firstPersonBounds_;
};
