#pragma once
#include <cstdint>

#include "screens/common/VideoPayment.h"

class OrderManager;
class SimpleTooltipCaller;

/// Lets new customers come before their time. Nobody pays for it when nobody would come, or when they would
/// drive away an order that was accepted.
class NewCustomers {
 public:
  static constexpr float kFreeSeconds = 30;  // so shortly before they come they can be called for nothing

  explicit NewCustomers(engine::Object& owner) : owner_(owner) {}

  /// In diamonds.
  static std::int32_t Price(const OrderManager* orders);
  /// Says so with the tooltip when there are too few diamonds.
  static void BuyWithDiamonds(OrderManager& orders, SimpleTooltipCaller* noDiamonds);
  static void CallForFree(OrderManager& orders);

  /// None come by themselves while the video runs.
  void WatchVideo(OrderManager& orders, const std::function<void()>& onRewarded = {});
  /// For an owner who ends: he will not hear what becomes of the video.
  void LetGo();

 private:
  engine::Object& owner_;
  engine::Ref<OrderManager> paused_;
  VideoPayment video_;
};
