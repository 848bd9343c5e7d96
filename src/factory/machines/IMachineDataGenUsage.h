#pragma once
#include <cstdint>

#include "model/values/SecuredDouble.h"

namespace Corvane::Idle {
class IParameter;
}

/// What the works of a machine read of its model.
class IMachineDataGenUsage {
 public:
  virtual ~IMachineDataGenUsage() = default;
  virtual std::int32_t ProcessActionCount() const = 0;              // for each package, at least 1
  virtual Corvane::Idle::IParameter* SpeedUpParameter() const = 0;  // above 1 while it is boosted; or null
  virtual SecuredDouble ProcessDuration() const = 0;                // in seconds
  virtual float SpeedLerpFactor() const = 0;                        // how far its speed is upgraded, up to 1
};
