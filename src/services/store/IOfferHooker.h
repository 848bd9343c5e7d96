#pragma once

namespace Corvane {

class ProductOffer;

/// Hears of each time that an offer begins.
class IOfferHooker {
 public:
  virtual ~IOfferHooker() = default;
  virtual void OnBeforeActivate(ProductOffer& offer) = 0;
  virtual void OnAfterActivate(ProductOffer& offer) = 0;
};

}  // namespace Corvane
