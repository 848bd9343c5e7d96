#pragma once
#include <string>

#include "commerce/orders/Order.h"
#include "ui/framework/LifeCycleView.h"

namespace engine {
class Sprite;
}

/// An order: who wants what, and what it pays. One button accepts it, and claims it once everything is
/// delivered; the other one refuses it, or gives it back.
class OrderView : public Corvane::LifeCycleView<Order> {
  DESCRIBED(OrderView, Corvane::LifeCycleView<Order>)

 public:
  engine::Sprite* Portrait() const;
  const engine::Sprite* ProductIcon() const;
  std::string Customer() const;
  std::int32_t Amount() const { return Data() ? Data()->amount : 0; }
  std::string Product() const;
  std::string Speech() const;
  std::string Delivered() const;  // "12 / 28"
  float Progress() const { return Data() ? Data()->FulfilledRatio() : 0; }
  /// What the boards that are still to come will bring: each is paid when it is delivered.
  SecuredDouble Value() const { return Data() ? Data()->UnfulfilledValue() : SecuredDouble(0); }
  bool PaysGold() const { return Data() && !Data()->IsFulfilled(); }
  std::int32_t BizPoints() const { return Data() ? Data()->BizPoints() : 0; }
  bool PaysBizPoints() const { return BizPoints() > 0; }
  bool IsGoodDeal() const { return Data() && Data()->isGoodDeal; }
  std::string ButtonText() const;
  std::string RefuseText() const;
  bool IsPending() const { return Data() && !Data()->isAccepted; }
  bool IsUnderWay() const { return Data() && Data()->isAccepted; }
  bool HasButton() const { return IsPending() || (IsUnderWay() && Data()->IsFulfilled()); }
  bool IsOnTheWay() const { return IsUnderWay() && !Data()->IsFulfilled(); }
  bool CanRefuse() const { return IsPending() || IsOnTheWay(); }

  void Press();
  /// It may also be given back when it is under way: there may be no such goods any more.
  void Refuse();

 protected:
  void Listen(bool listen) override;

 private:
  void OnOrderChanged(Order& /*order*/) { TriggerChanged(FlagAll); }
  void OnDelivery(Order& /*order*/, std::int32_t /*packages*/) { TriggerChanged(FlagAll); }
};
