#include <gtest/gtest.h>

#include <boost/algorithm/string/case_conv.hpp>

#include "commerce/orders/OrderManager.h"
#include "commerce/orders/StorageSupervisor.h"
#include "commerce/orders/SupervisorManager.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scenes.h"
#include "factory/machines/IMachineGroupData.h"
#include "factory/machines/MachineData.h"
#include "progression/RewardManager.h"
#include "screens/orders/BizUpgradePopup.h"
#include "screens/orders/OrderView.h"
#include "screens/orders/OrdersPopup_New.h"
#include "screens/rewards/ChestOpener.h"
#include "screens/supervisors/SupervisorView.h"
#include "tests/screens/ScreenRules.h"
#include "tests/screens/ScreenYard.h"
#include "ui/framework/popups/PopupController.h"

using namespace engine;
using Corvane::Idle::World;

namespace {

/// Reads and presses what the player sees of orders.
struct OrdersPlay : testing::Test {
  OrdersPlay() {
    for (MachineData* machine : WorldExtensions::GetAllMachines(*yard.main)) {
      while (!machine->isUnlocked()) machine->Group()->UnlockNext();
    }
    yard.main->AddBizPoint(10);
    yard.main->OrderManager()->specialConfig = {-1, 2, 1000};  // nobody who wants a video to be seen
    yard.main->OrderManager()->RenewOrders();
  }

  static SceneObject& Interface() {
    for (SceneObject* root : Scenes::Current().AllRoots()) {
      if (root->Name() == "Interface") return *root;
    }
    throw std::runtime_error("there is no interface");
  }
  static SceneObject& Rows() {
    return *Scenes::Current().FindFirst<OrdersPopup_New>()->Owner().Find("Popup/List/Rows");
  }
  static void Press(const SceneObject& above, const char* path) {
    auto* button = above.Find(path)->Get<Button>();
    ASSERT_TRUE(button->IsActiveAndEnabled() && button->Interactable()) << path;
    button->OnPointerClick({});
  }
  static std::string Read(const SceneObject& above, const char* path) {
    return above.Find(path)->Get<Text>()->GetText();
  }
  /// Until a list of the popup has a row.
  SceneObject* WaitFor(const char* list) {
    for (int i = 0; i < 12000; ++i) {
      for (SceneObject* row : Rows().Find(list)->Children()) {
        if (row->IsActive()) return row;
      }
      yard.Step(0.05f);
    }
    return nullptr;
  }

  /// From his question until he has given what the popup has promised.
  void ServeACustomer() {
    const auto waitFor = [this](const Button& button) {
      for (int i = 0; i < 12000 && !(button.IsActiveAndEnabled() && button.IsInteractable()); ++i) {
        yard.Step(0.05f);
      }
    };
    waitFor(*Rows().Find("Customers/Room/Order/Answer/Accept")->Get<Button>());
    Press(Rows(), "Customers/Room/Order/Answer/Accept");
    const SceneObject* completed = WaitFor("Completed/Orders");
    ASSERT_TRUE(completed) << "it is never delivered";
    yard.Run(0.6, 0.05f);
    waitFor(*completed->Find("Claim")->Get<Button>());
    const std::string points = Read(*completed, "Info/Pay/Points/Number");
    const SecuredDouble before = yard.main->BizPoint();
    Press(*completed, "Claim");
    EXPECT_EQ("+" + (yard.main->BizPoint() - before).ToString(), points);
    yard.Run(0.6, 0.05f);
  }

  ScreenYard yard;
};

/// What deliveries pay, while machines earn as well.
struct Till : Object {
  void OnChanged(World& world, std::int32_t /*what*/) {
    before = now;
    now = world.Gold();
  }
  void OnDelivery(Order& order, std::int32_t /*packages*/) {
    if (!order.isAuto) paid += now - before;
  }
  SecuredDouble before, now, paid;
};

}  // namespace

TEST_F(OrdersPlay, PaysEachSumThatWasShown) {
  World& world = *yard.main;
  Press(Interface(), "Tabs/Orders");
  ASSERT_TRUE(WaitFor("Customers/Room/Tabs"));
  yard.Run(0.6, 0.05f);
  Press(Rows(), "Customers/Room/Tabs/Customer");
  const SceneObject& order = *Rows().Find("Customers/Room/Order");
  const std::string gold = Read(order, "Trade/Pay/Gold/Number"),
                    points = Read(order, "Trade/Pay/Points/Number");
  const SecuredDouble worth = order.Get<OrderView>()->Order()->TotalValue();
  EXPECT_EQ(gold, worth.ToString());
  Till till;
  world.OnChanged.Add<&Till::OnChanged>(&till);
  world.OrderManager()->OnOrderFulfilling.Add<&Till::OnDelivery>(&till);
  Press(order, "Answer/Accept");
  const SceneObject* completed = WaitFor("Completed/Orders");
  ASSERT_TRUE(completed) << "it is never delivered";
  EXPECT_GT(till.paid, 0);
  EXPECT_NEAR(till.paid, worth, 3) << "whole coins are paid for each load";

  yard.Run(0.6, 0.05f);
  EXPECT_EQ(Read(*completed, "Info/Pay/Points/Number"), points);
  SecuredDouble stars = world.BizPoint();
  Press(*completed, "Claim");
  EXPECT_EQ("+" + (world.BizPoint() - stars).ToString(), points);

  Press(Scenes::Current().FindFirst<OrdersPopup_New>()->Owner(), "Purse/First");
  yard.Run(0.5, 0.05f);
  const SceneObject& offer =
      *Scenes::Current().FindFirst<BizUpgradePopup>()->Owner().Find("Popup/List/Rows/Value");
  const std::string price = Read(offer, "Buy/Content/Text"), promised = Read(offer, "Info/Change/Next");
  stars = world.BizPoint();
  Press(offer, "Buy");
  EXPECT_EQ((stars - world.BizPoint()).ToString(), price);
  EXPECT_EQ(Read(offer, "Info/Change/Now"), promised);
}

TEST_F(OrdersPlay, AVideoBringsAnOrderThatGivesAChest) {
  yard.main->OrderManager()->SinceLastSpecialOrder = 1000;
  yard.main->OrderManager()->RenewOrders();
  yard.universe->SetTickets(1);
  yard.HireHeadDrivers();
  Press(Interface(), "Tabs/Orders");
  ASSERT_TRUE(WaitFor("Customers/Room/Tabs"));
  yard.Run(0.6, 0.05f);
  const SceneObject& order = *Rows().Find("Customers/Room/Order");
  EXPECT_FALSE(order.Find("Answer/Accept")->IsActive());
  EXPECT_FALSE(order.Find("Trade/Pay/Points")->IsActive());
  Press(order, "Answer/Special");
  EXPECT_EQ(yard.universe->Tickets(), 0);
  const SceneObject* completed = WaitFor("Completed/Orders");
  ASSERT_TRUE(completed) << "it is never delivered";
  yard.Run(0.6, 0.05f);
  Press(*completed, "Claim");
  EXPECT_TRUE(ChestOpener::Instance()->IsOpening());
  EXPECT_TRUE(yard.main->RewardManager()->FreeChest()->IsActive()) << "the next free one comes no later";
}

TEST_F(OrdersPlay, SaysWhoPaysDoubleBeforeHeGetsTheGoods) {
  yard.universe->SetTickets(1);
  Press(Interface(), "Tabs/Orders");
  ASSERT_TRUE(WaitFor("Customers/Room/Tabs"));
  yard.Run(0.6, 0.05f);
  const SceneObject& order = *Rows().Find("Customers/Room/Order");
  EXPECT_EQ(Read(order, "Choice"), "The others go elsewhere. Mr Cash pays double.");
  Press(order, "Answer/Double");
  const SceneObject* row = WaitFor("Delivery/Orders");
  ASSERT_TRUE(row);
  EXPECT_EQ(Read(*row, "Way/Info/Title"), "Packing for Mr Cash, who pays double");
}

TEST_F(OrdersPlay, LeadsToAManagerOfTheThirdLevel) {
  World& world = *yard.main;
  Supervisor& andrew = *world.SupervisorManager()->FindSupervisor("andrew");
  yard.HireHeadDrivers();
  world.SetBizPoint(0);
  Press(Interface(), "Tabs/Orders");
  for (int i = 0; i < 15 && world.BizPoint() < 20 && !HasFatalFailure(); ++i) ServeACustomer();
  yard.GoBack();
  Press(Interface(), "Around/Left/Aside/Business/Managers");
  yard.Run(0.6, 0.05f);
  const auto shown = [] { return &Corvane::PopupController::Instance()->Container()->Current()->Owner(); };
  shown()->GetInChildren<SupervisorView>()->Owner().Get<Button>()->OnPointerClick({});
  yard.Run(0.6, 0.05f);
  for (const std::string button : {"Popup/Info/Hire", "Popup/Info/Raise", "Popup/Info/Raise"}) {
    if (andrew.Unlocked()) andrew.AddCards(andrew.RemainingCards().AsInt());
    yard.Run(0.6, 0.05f);
    const std::string price = Read(*shown(), (button + "/Content/Price").c_str());
    const SecuredDouble before = world.BizPoint();
    Press(*shown(), button.c_str());
    EXPECT_EQ((before - world.BizPoint()).ToString(), price);
  }
  EXPECT_EQ(andrew.CurrentLevel(), 3);
}

TEST_F(OrdersPlay, GoesOnWhereItWasClosed) {
  Press(Interface(), "Tabs/Orders");
  ASSERT_TRUE(WaitFor("Customers/Room/Tabs"));
  yard.Run(0.6, 0.05f);
  Press(*Rows().Find("Customers/Room/Order"), "Answer/Accept");
  ASSERT_TRUE(WaitFor("Delivery/Orders"));
  const Order* accepted = yard.main->OrderManager()->ActiveCustomerOrder();
  yard.GoBack();
  EXPECT_TRUE(yard.WhatIsOpen().empty());
  Press(Interface(), "Tabs/Orders");
  yard.Run(0.5, 0.05f);
  EXPECT_EQ(yard.main->OrderManager()->ActiveCustomerOrder(), accepted);
  const SceneObject* row = WaitFor("Delivery/Orders");
  ASSERT_TRUE(row);
  EXPECT_EQ(Read(*row, "Way/Info/Bar/Number"),
            boost::to_lower_copy(row->Get<OrderView>()->FulfilledDisplay()));
}

TEST_F(OrdersPlay, SectionsOpenAndCloseWithoutAJump) {
  yard.Open({"screens/orders/orders"});
  const SceneObject& frame = *Scenes::Current().FindFirst<OrdersPopup_New>()->Owner().Find("Popup");
  const auto& accept = *Rows().Find("Customers/Room/Order/Answer/Accept")->Get<Button>();
  for (int i = 0; i < 6000 && !(accept.IsActiveAndEnabled() && accept.IsInteractable()); ++i)
    yard.Step(0.05f);
  yard.Run(1, 0.02f);
  const auto edge = [&frame](std::size_t corner) {
    return RectTransform::Of(frame)->WorldCorners()[corner].y;
  };
  const float top = edge(1), start = edge(0);
  Press(Rows(), "Customers/Room/Order/Answer/Accept");
  float farthest = 0;  // in one frame
  for (int i = 0; i < 60; ++i) {
    const float before = edge(0);
    yard.Step(0.02f);
    farthest = std::max(farthest, std::abs(edge(0) - before));
    EXPECT_EQ(edge(1), top);
  }
  EXPECT_GT(std::abs(edge(0) - start), 100) << "the customers have left";
  EXPECT_LT(farthest, 0.1f * std::abs(edge(0) - start));
}

TEST_F(OrdersPlay, NothingOverlapsWhileSectionsOpenAndClose) {
  OrderManager& book = *yard.main->OrderManager();
  book.SellingStorageSupervisor()->BulkUpgrades(1);  // his row lies below the customers
  yard.HireHeadDrivers();
  yard.Run(120, 0.05f);
  book.ClearOrders();
  book.CurrWaitTime = 1000;
  yard.Open({"screens/orders/orders"});
  const auto watch = [this](const char* event) {
    SCOPED_TRACE(event);
    for (int i = 0; i < 12 && !HasFailure(); ++i) {
      yard.Step(0.05f);
      for (const std::string& mistake : MistakesOf(Rows())) ADD_FAILURE() << mistake;
    }
  };
  book.RenewOrders();
  watch("customers come");
  Press(Rows(), "Customers/Room/Order/Answer/Accept");
  watch("one gets his goods, the others leave");
  const SceneObject* completed = WaitFor("Completed/Orders");
  ASSERT_TRUE(completed) << "it is never delivered";
  watch("he has them");
  Press(*completed, "Claim");
  watch("he leaves");
}
