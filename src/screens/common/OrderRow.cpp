#include "screens/common/OrderRow.h"

#include "commerce/orders/Customer.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "factory/logistics/PackageMapping.h"
#include "ui/framework/T.h"

DESCRIBE(OrderRow) {
  type.Property<&OrderRow::Portrait>("Portrait");
  type.Property<&OrderRow::ProductIcon>("ProductIcon");
  type.Property<&OrderRow::Product>("Product");
  type.Property<&OrderRow::Speech>("Speech");
  type.Property<&OrderRow::Delivered>("Delivered");
  type.Property<&OrderRow::Progress>("Progress");
  type.Property<&OrderRow::Value>("Value");
  type.Property<&OrderRow::PaysGold>("PaysGold");
  type.Property<&OrderRow::BizPoints>("BizPoints");
  type.Property<&OrderRow::PaysBizPoints>("PaysBizPoints");
  type.Property<&OrderRow::ButtonText>("ButtonText");
  type.Property<&OrderRow::IsPending>("IsPending");
  type.Property<&OrderRow::IsUnderWay>("IsUnderWay");
  type.Property<&OrderRow::HasButton>("HasButton");
  type.Property<&OrderRow::CanCancel>("CanCancel");
  type.Method<&OrderRow::Press>("Press");
  type.Method<&OrderRow::Cancel>("Cancel");
}

engine::Sprite* OrderRow::Portrait() const {
  const Customer* customer = Data() ? Data()->Customer() : nullptr;
  return customer ? customer->iconPortrait() : nullptr;
}
const engine::Sprite* OrderRow::ProductIcon() const {
  const PackageMapping* product = Data() ? Data()->product.Get() : nullptr;
  return product ? product->IconSprite() : nullptr;
}

std::string OrderRow::Product() const {
  const PackageMapping* product = Data() ? Data()->product.Get() : nullptr;
  return product ? engine::Format("{0} {1}", Data()->amount, product->DisplayName()) : "";
}
std::string OrderRow::Speech() const {
  return Data() && Data()->Speech ? T::_(*Data()->Speech).value_or("") : "";
}
std::string OrderRow::Delivered() const {
  return Data() ? engine::Format("{0} / {1}", Data()->fulfilledAmount, Data()->amount) : "";
}
std::string OrderRow::ButtonText() const {
  return T::_(IsPending() ? "Order/Accept" : "General/Claim").value_or("");
}

void OrderRow::Press() {
  if (!HasButton()) return;
  IsPending() ? Data()->Accept() : Data()->Claim();
}

void OrderRow::Cancel() {
  if (CanCancel()) Data()->Cancel();
}

void OrderRow::Setup(const engine::Value& data) {
  Listen(false);
  LifeCycleView::Setup(data);
  Listen(true);
}
void OrderRow::TearDown() {
  LifeCycleView::TearDown();
  Listen(false);
}

void OrderRow::Listen(bool listen) {
  Order* order = Data();
  if (!order) return;
  for (auto* event : {&order->OnMetaChanged, &order->OnAccepted}) {
    event->Remove<&OrderRow::OnOrderChanged>(this);
    if (listen) event->Add<&OrderRow::OnOrderChanged>(this);
  }
  order->OnFulfilling.Remove<&OrderRow::OnDelivery>(this);
  if (listen) order->OnFulfilling.Add<&OrderRow::OnDelivery>(this);
}
