#pragma once
#include <cstdint>

#include "engine/content/Asset.h"
#include "model/values/SecuredDouble.h"

/// A timed event that is played in a world of its own.
class WorldGameEvent : public engine::Asset {
 public:
  virtual std::string DisplayName() const { return {}; }
  virtual std::int32_t JoinCount() const { return 0; }
  virtual std::int32_t CurrMileIndex() const { return 0; }
  virtual void OnCashAcquired(SecuredDouble /*amount*/) {}
};
