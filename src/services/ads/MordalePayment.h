#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "services/ads/MordaleConstants.h"

/// A product of the publisher's list.
struct MordalePaymentInfo {
  std::string goodsId, item;  // `item` is what the game calls it
  std::string price;          // in hundredths
  std::string name, desc, currency, priceDesc;
  std::string payExtand;  // goes back to him with a payment
};

struct MordaleOrderInfo {
  std::string goodsId, orderId, item, payExtand;
};

namespace MordalePayment {

// The answers come to the receivers of MordalePaymentDelegate.
void GetProductList();
void GetProductList(const std::vector<std::string>& ids);
void QuaryMissOrder();
void CallPay(const MordalePaymentInfo& payInfo);
inline void SetPayDebugable(bool /*debugable*/) {}
/// Its goods are with the player for good. Until then he brings the order again at each start.
void FinishOrder(const std::string& orderId);
/// A list of subscriptions that were ever bought, as text; the same until one of them begins or ends.
std::string GetSubscriptions();

}  // namespace MordalePayment

/// Who hears of payments, on the partner's thread.
namespace MordalePaymentDelegate {

using Order = std::optional<MordaleOrderInfo>;

void setPaymentDelegate(std::function<void(MordaleConstants::PaymentEvent, const Order&)> receiver);
/// For what was paid and not delivered.
void setMissOrderDelegate(std::function<void(const Order&)> receiver);
void setProductListDelegate(std::function<void(const std::vector<MordalePaymentInfo>&)> receiver);
/// Nobody hears of them any more.
void clearDelegates();

/// What the partner says of payments. His messages are outside input: one that cannot be read has no order,
/// and products without a price or a number are left out.
void Callback(std::int32_t flag, std::int32_t code, const std::string& message);

}  // namespace MordalePaymentDelegate
