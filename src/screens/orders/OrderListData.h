#pragma once
#include <memory>
#include <vector>

#include "commerce/orders/Order.h"
#include "ui/framework/SubViewList.h"

/// Some orders, as they were when it was made.
class OrderListData : public engine::Object, public Corvane::ISubViewListData {
  DESCRIBED(OrderListData, engine::Object, Corvane::ISubViewListData)

 public:
  explicit OrderListData(std::vector<std::shared_ptr<Order>> orders) : orders_(std::move(orders)) {}

  const std::vector<std::shared_ptr<Order>>& Orders() const { return orders_; }
  /// For a list below the view that shows it.
  const OrderListData* Self() const { return this; }

  const engine::Type& ElementType() const override { return engine::TypeOf<Order>(); }
  std::int32_t Count() const override { return static_cast<std::int32_t>(orders_.size()); }
  engine::Value Get(std::int32_t i) const override { return orders_.at(static_cast<std::size_t>(i)); }

 private:
  std::vector<std::shared_ptr<Order>> orders_;
};
