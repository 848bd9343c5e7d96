#pragma once
#include "ui/framework/popups/PopupController.h"

namespace Corvane {

class ProductOffer;

/// Over the main popups: offers. Each has a popup of its own.
class OfferPopupController : public APopupLayer<OfferPopupController> {
  DESCRIBED(OfferPopupController, AbstractPopupController)

 public:
  using AbstractPopupController::Show;
  /// Nothing for an offer without a popup, or one that shows already.
  void Show(ProductOffer& offer, bool animated, const engine::Value& data, bool dismissCurrent,
            bool pauseCurrent);
  void ShowEventOffer(ProductOffer& offer);
  void ShowNoAdsOffer(ProductOffer& offer);
  /// Where there is such a popup.
  void ShowAppTrackingPopup(engine::Callback<> callback);
  /// In the popup of its kind, for a button.
  static void Open(ProductOffer& offer);
};

}  // namespace Corvane
