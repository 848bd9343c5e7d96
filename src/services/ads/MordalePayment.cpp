#include "services/ads/MordalePayment.h"

#include "engine/object/Log.h"
#include "services/ads/IPartner.h"
#include "services/ads/MordaleAnalytics.h"
#include "services/ads/PartnerReceiver.h"
#include "services/persistence/server/host/ReadJson.h"

using nlohmann::json;

namespace MordalePayment {

void GetProductList() {
  engine::LogDetail("getProductList");
  IPartner::Ask("getProducts");
}
void GetProductList(const std::vector<std::string>& ids) {
  std::string all;
  for (const std::string& id : ids) all += (all.empty() ? "" : ",") + id;
  IPartner::Ask("getProducts", all);
}
void QuaryMissOrder() {
  engine::LogDetail("quaryMissOrder:-----");
  IPartner::Ask("checkOrder");
}
void CallPay(const MordalePaymentInfo& payInfo) {
  engine::LogDetail("CallPay:-----" + payInfo.item);
  IPartner::Ask("payNow", payInfo.item, payInfo.payExtand);
}
void FinishOrder(const std::string& orderId) { IPartner::Ask("finishOrder", orderId); }
std::string GetSubscriptions() { return IPartner::Ask("getSubscriptions").ToString(); }

}  // namespace MordalePayment

namespace MordalePaymentDelegate {

using MordaleConstants::PaymentEvent;

namespace {

struct PaymentReceivers {
  PartnerReceiver<PaymentEvent, const Order&> payment;
  PartnerReceiver<const Order&> missedOrder;
  PartnerReceiver<const std::vector<MordalePaymentInfo>&> products;
};
PaymentReceivers& AllPaymentReceivers() {
  static auto* all = new PaymentReceivers;
  return *all;
}

json ReadMessage(std::string_view text) {
  try {
    return Corvane::Server::ReadJson(text);
  } catch (const std::exception& error) {
    engine::LogError(std::string("The partner sent ") + error.what());
    return {};
  }
}

/// A text or a number as text; empty for all else.
std::string TextIn(const json& object, const char* member) {
  const auto found = object.find(member);
  if (found == object.end() || !(found->is_string() || found->is_number())) return {};
  return found->is_string() ? found->get<std::string>() : found->dump();
}

Order ReadOrder(const std::string& message) {
  const json object = ReadMessage(message);
  if (!object.is_object()) return {};
  return MordaleOrderInfo{TextIn(object, "goodsId"), TextIn(object, "orderId"), TextIn(object, "item"),
                          TextIn(object, "payExtand")};
}

/// The message holds the list as a text of its own.
std::vector<MordalePaymentInfo> ReadProducts(const std::string& message) {
  std::vector<MordalePaymentInfo> products;
  const json response = ReadMessage(message);
  const std::string list = response.is_object() ? TextIn(response, "list") : std::string();
  if (list.empty()) return products;
  for (const json& one : ReadMessage(list)) {
    if (!one.is_object()) continue;
    MordalePaymentInfo product{
        TextIn(one, "goodsId"), TextIn(one, "item"),     TextIn(one, "price"),      TextIn(one, "name"),
        TextIn(one, "desc"),    TextIn(one, "currency"), TextIn(one, "amountDesc"), {}};
    if (!product.goodsId.empty() && !product.price.empty()) products.push_back(std::move(product));
  }
  return products;
}

PaymentEvent getEvent(std::int32_t code) {
  return code == 1 || code == -2 ? PaymentEvent(code) : PaymentEvent::PaymentFAILED;
}

void OnPayment(std::int32_t code, const std::string& message) {
  const auto receiver = AllPaymentReceivers().payment.Get();
  if (!receiver) return;
  const std::string suffix = message.empty() ? "_no_message" : "";
  const Order order = message.empty() ? Order() : ReadOrder(message);
  if (code == 1) MordaleAnalytics::SendIapReward("before" + suffix, message);
  receiver(getEvent(code), order);
  if (code == 1) MordaleAnalytics::SendIapReward("after" + suffix, message);
}

void OnMissedOrder(std::int32_t code, const std::string& message) {
  const auto receiver = AllPaymentReceivers().missedOrder.Get();
  if (!receiver) return;
  const std::string kind = code == 2 ? "gift" : "miss_order";
  const Order order = message.empty() ? Order() : ReadOrder(message);
  if (order) MordaleAnalytics::SendIapReward("before_" + kind, message);
  receiver(order);
  if (order) MordaleAnalytics::SendIapReward("after_" + kind, message);
}

void OnProducts(std::int32_t code, const std::string& message) {
  const auto receiver = AllPaymentReceivers().products.Get();
  if (receiver) receiver(code == 1 ? ReadProducts(message) : std::vector<MordalePaymentInfo>());
}

}  // namespace

void setPaymentDelegate(std::function<void(PaymentEvent, const Order&)> receiver) {
  AllPaymentReceivers().payment.Set(std::move(receiver));
}
void setMissOrderDelegate(std::function<void(const Order&)> receiver) {
  AllPaymentReceivers().missedOrder.Set(std::move(receiver));
}
void setProductListDelegate(std::function<void(const std::vector<MordalePaymentInfo>&)> receiver) {
  AllPaymentReceivers().products.Set(std::move(receiver));
}

void clearDelegates() {
  AllPaymentReceivers().payment.Set({});
  AllPaymentReceivers().missedOrder.Set({});
  AllPaymentReceivers().products.Set({});
}

void Callback(std::int32_t flag, std::int32_t code, const std::string& message) {
  if (flag == MordaleConstants::MordaleSDK_ResulType_PAY) OnPayment(code, message);
  if (flag == MordaleConstants::MordaleSDK_ResulType_MISSMORDER) OnMissedOrder(code, message);
  if (flag == MordaleConstants::MordaleSDK_ResulType_PRODUCTLIST) OnProducts(code, message);
}

}  // namespace MordalePaymentDelegate
