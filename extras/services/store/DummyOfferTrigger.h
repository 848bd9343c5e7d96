#pragma once
#include "engine/content/Asset.h"
#include "engine/object/Event.h"

namespace Corvane {

/// Something that could begin an offer.
class IOfferTrigger {
 public:
  virtual ~IOfferTrigger() = default;
  engine::Event<std::int32_t, double> ConditionChanged;  // a category, and its value
  virtual double GetConditionValue(std::int32_t category) const = 0;
};

/// Has the value that a file says, to try offers out.
class DummyOfferTrigger : public engine::Asset, public IOfferTrigger {
  DESCRIBED(DummyOfferTrigger, engine::Asset)

 public:
  std::int32_t category = 0;
  double value = -1;

  double GetConditionValue(std::int32_t /*category*/) const override { return value; }
  void TriggerChanged() { ConditionChanged(category, value); }
};

}  // namespace Corvane
