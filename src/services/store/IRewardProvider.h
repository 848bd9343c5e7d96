#pragma once
#include <cstdint>
#include <limits>

#include "engine/content/Asset.h"

namespace Corvane {

/// Knows how many rewards there are to collect, one after the other.
class IRewardProvider {
  DESCRIBED(IRewardProvider)

 public:
  virtual ~IRewardProvider() = default;
  virtual std::int32_t RewardCount() const = 0;
};

/// Without end.
class DailyRewardProvider : public engine::Asset, public IRewardProvider {
  DESCRIBED(DailyRewardProvider, engine::Asset, IRewardProvider)

 public:
  std::int32_t RewardCount() const override { return std::numeric_limits<std::int32_t>::max(); }
};

}  // namespace Corvane
