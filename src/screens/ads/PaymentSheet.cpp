/*
 * Fills a purchase popup from the shared data it is opened with, and gives the opener a single
 * answer through onClosed. Buy, Refuse and Escape all end in a dismissal, and destruction answers
 * as well. Whichever comes first empties data_, so the later ones have nobody left to tell.
 */
#include "screens/ads/PaymentSheet.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "engine/reflect/Shared.h"
#include "services/ads/PaymentSheetData.h"

DESCRIBE(PaymentSheet) {
  type.Field<&PaymentSheet::picture>("picture");
  type.Field<&PaymentSheet::name>("name");
  type.Field<&PaymentSheet::price>("price");
  type.Field<&PaymentSheet::terms>("terms");
  type.Field<&PaymentSheet::buy>("buy");
  type.Method<&PaymentSheet::Buy>("Buy");
  type.Method<&PaymentSheet::Refuse>("Refuse");
}

void PaymentSheet::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  data_ = engine::Shared<PaymentSheetData>(data);
  if (!data_) return;
  picture->SetSprite(data_->picture.Get());
  name->SetText(data_->name);
  price->SetText(data_->price);
  terms->SetText(data_->terms);
  terms->Owner().SetActive(!data_->terms.empty());
  buy->SetActive(data_->isForSale);
}

void PaymentSheet::Buy() {
  // Has to come before Dismiss, since OnBeginDismiss answers no if data_ is still there.
  Tell(true);
  Dismiss(true, 0.15f);
}

bool PaymentSheet::HandleEscape() {
  Refuse();
  return true;
}

// Empties data_ before calling out, so a callback that leads back here finds nothing to tell. The
// local copy keeps the data alive during the call.
void PaymentSheet::Tell(bool isWanted) {
  if (const auto data = std::exchange(data_, nullptr)) data->onClosed(isWanted);
}
