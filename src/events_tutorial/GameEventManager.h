#pragma once
#include "app/life/AUniversalManager.h"

/// The timed events of all worlds. There are none yet.
class GameEventManager : public AUniversalManager {
 public:
  std::string Key() const override { return "GameEventManager"; }
};
