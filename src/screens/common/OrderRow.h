#pragma once
#include <string>

#include "commerce/orders/Order.h"
#include "ui/framework/LifeCycleView.h"

namespace engine {
class Sprite;
}

/// A plain row for an order: who wants what, and what it pays. Its button accepts the order, and claims it
/// once everything is delivered.
class OrderRow : public Corvane::LifeCycleView<Order> {
  DESCRIBED(OrderRow, Corvane::LifeCycleView<Order>)

 public:
  engine::Sprite* Portrait() const;
  const engine::Sprite* ProductIcon() const;
  std::string Product() const;  // "28 Boards"
  std::string Speech() const;
  std::string Delivered() const;  // "12 / 28"
  float Progress() const { return Data() ? Data()->FulfilledRatio() : 0; }
  /// What the boards that are still to come will bring: each is paid when it is delivered.
  SecuredDouble Value() const { return Data() ? Data()->UnfulfilledValue() : SecuredDouble(0); }
  bool PaysGold() const { return Data() && !Data()->IsFulfilled(); }
  std::int32_t BizPoints() const { return Data() ? Data()->BizPoints() : 0; }
  bool PaysBizPoints() const { return BizPoints() > 0; }
  std::string ButtonText() const;
  bool IsPending() const { return Data() && !Data()->isAccepted; }
  bool IsUnderWay() const { return Data() && Data()->isAccepted; }
  bool HasButton() const { return IsPending() || (IsUnderWay() && Data()->IsFulfilled()); }

  bool CanCancel() const { return IsUnderWay() && !Data()->IsFulfilled(); }

  void Press();
  /// There may be no such goods any more.
  void Cancel();
  void Setup(const engine::Value& data) override;
  void TearDown() override;

 private:
  void Listen(bool listen);
  void OnOrderChanged(Order& /*order*/) { TriggerChanged(FlagAll); }
  void OnDelivery(Order& /*order*/, std::int32_t /*packages*/) { TriggerChanged(FlagAll); }
};
