#include "screens/orders/OrderManagerListener.h"
#include "screens/orders/OrderNotification.h"
#include "tests/commerce/orders/TestOrders.h"

namespace {

struct Counter : engine::Object {
  void Count() { ++count; }
  int Take() { return std::exchange(count, 0); }
  int count = 0;
};

}  // namespace

TEST(OrderManagerListener, PassesOnWhatItIsToldTo) {
  using enum OrderManagerListener::ChangeFlag;
  TestOrders game;
  game.Start();
  Counter told;
  auto* listener = game.Spawn<OrderManagerListener>([&told](OrderManagerListener& one) {
    one.changeFlag = static_cast<OrderManagerListener::ChangeFlag>(static_cast<int>(Fulfilled) |
                                                                   static_cast<int>(Claimed));
    one.ordersChangedEvent.Add<&Counter::Count>(&told);
  });
  listener->SetEnabled(false);
  listener->SetEnabled(true);
  const auto order = game.Add(10);
  order->Accept();
  EXPECT_EQ(told.Take(), 0);
  order->Fulfill(10);
  EXPECT_EQ(told.Take(), 1);
  order->Claim();
  EXPECT_EQ(told.Take(), 1);
  listener->SetEnabled(false);
  game.orders->OnOrderClaimed(*order);
  EXPECT_EQ(told.Take(), 0);
}

TEST(OrderNotification, AsksForAttentionWhileThereIsSomethingToDo) {
  TestOrders game;
  game.Start();
  Counter needed, notNeeded;
  auto* badge = game.Spawn<OrderNotification>([&](OrderNotification& one) {
    one.onNeedAttentionEvent.Add<&Counter::Count>(&needed);
    one.onNeedNoAttentionEvent.Add<&Counter::Count>(&notNeeded);
  });
  const auto isLit = [&] {
    const bool lit = needed.Take() > 0;
    EXPECT_NE(lit, notNeeded.Take() > 0);
    return lit;
  };
  EXPECT_FALSE(isLit());
  const auto automatic = game.Add();
  needed.Take();  // it was not automatic yet
  automatic->isAuto = true;
  automatic->Accept();
  EXPECT_FALSE(isLit());

  const auto order = game.Add(4);
  EXPECT_TRUE(isLit());
  EXPECT_EQ(badge->WaitingCount(), 1);
  EXPECT_TRUE(badge->HasPendingOrders());
  order->Accept();
  needed.Take();
  badge->RefreshAttention();
  EXPECT_FALSE(isLit());
  EXPECT_EQ(badge->TargetOrder(), order.get());
  order->Fulfill(1);
  EXPECT_EQ(badge->TargetFulfillRatio(), 0.25f);
  order->Fulfill(3);
  EXPECT_TRUE(isLit());
  EXPECT_EQ(badge->WaitingCount(), 1);
  order->amount = order->fulfilledAmount = 0;
  EXPECT_EQ(badge->TargetFulfillRatio(), 1);
}
