#include "screens/offers/OfferCallers.h"

#include "engine/reflect/Describe.h"
#include "screens/offers/OfferPopupController.h"

namespace Corvane {

DESCRIBE(OfferPopupCaller) {
  type.Field<&OfferPopupCaller::typeName>("typeName");
  type.Field<&OfferPopupCaller::dismissCurrent>("dismissCurrent");
  type.Method<&OfferPopupCaller::CallPopup>("CallPopup");
}
DESCRIBE(OfferButtonTest) {
  type.Field<&OfferButtonTest::offerSelector>("offerSelector");
  type.Method<&OfferButtonTest::Show>("Show");
}
DESCRIBE(OpenOfferButton) {
  type.Field<&OpenOfferButton::offer>("offer");
  type.Method<&OpenOfferButton::Open>("Open");
}

void OfferPopupCaller::CallPopup() const {
  if (auto* popups = OfferPopupController::Instance()) popups->ShowNamed(typeName, {}, dismissCurrent);
}

void OfferButtonTest::Show() const {
  auto* popups = OfferPopupController::Instance();
  if (ProductOffer* offer = offerSelector.Value(); offer && popups)
    popups->Show(*offer, true, {}, true, true);
}

}  // namespace Corvane
