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
  bool goesOn = true;  // until somebody ends it, so that it has a price for each month

  const std::string& ProductId() const { return productId_; }
  void SetProductId(const std::string& id);
  void Format();

  void OnEnable() override;

 private:
  std::string productId_;
};

}  // namespace Corvane
