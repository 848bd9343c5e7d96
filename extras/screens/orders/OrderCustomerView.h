#pragma once
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

class Customer;
class Order;

/// Who has placed an order, and what he says to it.
class OrderCustomerView : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(OrderCustomerView, engine::Component, Corvane::IDataProvider)

 public:
  ::Order* Order() const { return order_.get(); }
  ::Customer* Customer() const { return customer_.Get(); }
  // The same for each view of the order.
  std::string Speech() const;
  std::string RejectedSpeech() const;

  void Setup(const std::shared_ptr<::Order>& order);

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  /// "default", "dynamic"
  const std::vector<std::string>& BindingFilters() const override;

 private:
  void Listen(bool listen);
  void OnOrderChanged(::Order& /*order*/) { TriggerChanged(-1); }
  void OnDelivery(::Order& /*order*/, std::int32_t /*packages*/) { TriggerChanged("dynamic"); }

  std::shared_ptr<::Order> order_;
  engine::Ref<::Customer> customer_;
  std::string speechKey_, rejectedSpeechKey_;
};
