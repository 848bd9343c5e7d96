#pragma once
#include <string>

#include "engine/time/DateTime.h"
#include "utility/runtime/Bool3.h"

namespace Corvane {

/// What the publisher knows of a subscription. Flags that he does not know are not said.
struct SubscriptionInfo {
  std::string productId;
  Bool3 subscribed, expired, cancelled, freeTrial, autoRenewing, introductoryPricePeriod;
  engine::DateTime expireDate;  // UTC
  engine::TimeSpan remainingTime;

  bool operator==(const SubscriptionInfo& other) const;
};

}  // namespace Corvane
