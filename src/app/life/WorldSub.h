#pragma once
#include "engine/scene/Component.h"
#include "utility/runtime/ObjectExtensions.h"

class WorldVisual;
namespace Corvane::Idle {
class World;
}

/// Takes part in the life of the world that it is shown with.
class IWorldSub {
 public:
  virtual ~IWorldSub() = default;
  virtual void OnWorldInit() = 0;
  /// All others have had their OnWorldInit.
  virtual void OnWorldInitCompleted() = 0;
  virtual void OnWorldShutdown() = 0;
};

/// The base of what stands in a world's scene.
class WorldSub : public engine::Component, public IWorldSub {
 public:
  /// On its object or above it; null outside a world.
  WorldVisual* World() const;
  /// The model of that world, or null.
  Corvane::Idle::World* WorldData() const;

  void OnWorldInit() override {}
  void OnWorldInitCompleted() override {}
  void OnWorldShutdown() override {}

 private:
  mutable engine::Ref<WorldVisual> world_;
};
