#pragma once
#include <string>

#include "ui/framework/DataBinder.h"

namespace Corvane {

/// Writes what a membership costs into a text: "3 days free, then ¥ 30/month".
class SubscriptionPriceFormatter : public engine::Component {
  DESCRIBED(SubscriptionPriceFormatter, engine::Component)

 public:
  DataBinder::Member target;
  bool bindOnEnable = true;

  const std::string& ProductId() const { return productId_; }
  void SetProductId(const std::string& id);
  void Format();
  void Format(const engine::Value& /*news*/) { Format(); }  // for events that tell something

  void OnEnable() override;

 private:
  std::string productId_;
};

}  // namespace Corvane
