#pragma once
#include "app/life/AWorldManager.h"

/// A part of what a world counts.
class AStatistics : public AWorldManager {
  DESCRIBED(AStatistics, AWorldManager)

 public:
  virtual void SetWorld(Corvane::Idle::World* world) { AWorldManager::Wakeup(world); }
  void Wakeup(Corvane::Idle::World* world) override { SetWorld(world); }
  /// For good: after a Shutdown it may wake again. Worlds last as long as the game, and never ask for it.
  virtual void Destroy() {}
};
