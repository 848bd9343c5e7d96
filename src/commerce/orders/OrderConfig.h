#pragma once
#include <vector>

#include "commerce/orders/Order.h"
#include "engine/content/Asset.h"
#include "utility/core/Ranges.h"

/// How much orders want, and what they pay: content/OrderConfig.yaml.
class OrderConfig : public engine::Asset {
  DESCRIBED(OrderConfig, engine::Asset)

 public:
  struct ResourceAmountRange {
    DESCRIBED(ResourceAmountRange)
    ResourceType resource = ResourceType::Timbrex;
    ElbrinExtra::RangeFloat amount;
  };

  /// Orders of one size. The first bound of each range grows by one share of the bonus for larger orders, the
  /// second bound by the other.
  struct QuantityConfig {
    DESCRIBED(QuantityConfig)
    Order::QuantityType quantity{};  // for the reader of the file
    float bizCapEffectMin = 0.5f, bizCapEffectMax = 1;
    ElbrinExtra::RangeFloat normalProductivity{30, 50};
    ElbrinExtra::RangeFloat noProductivity{20, 40};        // without a bonus
    ElbrinExtra::RangeFloat lowProductivityMinutes{2, 7};  // of production
    std::vector<ResourceAmountRange> resourceAmounts;      // for orders that pay with them
  };

  float lowProductivityThreshold = 30;  // goods in a minute
  QuantityConfig qFew, qAverage, qPlenty;
  ElbrinExtra::RangeFloat vBad{0.65f, 0.8f}, vAverage{0.95f, 1.05f}, vGood{1.1f, 1.2f};

  /// Null while there is no such file.
  static OrderConfig* Instance();
  const QuantityConfig& GetQuantityConfig(Order::QuantityType quantity) const;
};
