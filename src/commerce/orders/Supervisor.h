#pragma once
#include "model/idle/Upgradable.h"

/// Somebody who makes a part of the factory better.
class Supervisor : public Corvane::Idle::Upgradable {
  DESCRIBED(Supervisor, Corvane::Idle::Upgradable)

 public:
  Supervisor() { startLevel = 0; }
  bool Unlocked() const { return CurrentLevel() >= 1; }
  virtual void AddCards(std::int32_t /*cards*/) {}
  /// What he supervises is there.
  virtual void ManuallyAvailable() {}
};
