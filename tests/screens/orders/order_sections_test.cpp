#include "app/world/WorldMisc.h"
#include "commerce/orders/StorageCapMod_Supervisor.h"
#include "commerce/orders/StorageSupervisor.h"
#include "screens/orders/OrderSub_AutoInfo.h"
#include "screens/orders/OrderSub_ConstructionInfo.h"
#include "screens/orders/OrderSub_PendingInfo.h"
#include "screens/orders/OrderSub_WaitingNew.h"
#include "screens/orders/OrderView.h"
#include "screens/orders/OrderViewButton.h"
#include "tests/commerce/orders/TestOrders.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionSite.h"

namespace {

struct PendingOrders : testing::Test {
  PendingOrders() {
    game.Start();
    first = game.Add();
    second = game.Add();
    section = game.Spawn<OrderSub_PendingInfo>([this](OrderSub_PendingInfo& one) {
      one.showingPendingOrderView = game.Spawn<OrderView>();
      one.pendingOrderButtonPrefab = engine::Spawn("tab", nullptr, false)->Add<OrderViewButton>();
      one.pendingOrderButtonsParent = engine::Spawn("tabs");
    });
  }
  /// Those that are marked.
  std::string Marks() const {
    std::string marks;
    for (const auto& tab : section->PendingOrderButtons()) marks += tab->Selected() ? "x" : "-";
    return marks;
  }

  TestOrders game;
  std::shared_ptr<Order> first, second;
  OrderSub_PendingInfo* section;
};

}  // namespace

TEST_F(PendingOrders, ShowTheOneThatIsPicked) {
  EXPECT_EQ(section->ShowingPendingOrder(), first.get());
  section->PendingOrderButtons()[1]->OnPressed();
  EXPECT_EQ(section->showingPendingOrderView->Order(), second.get());
  EXPECT_EQ(Marks(), "-x");
  EXPECT_FALSE(section->CanPendingNext());
  EXPECT_TRUE(section->CanPendingPrev());
  section->SwitchPendingOrder(true);
  EXPECT_EQ(section->ShowingPendingOrder(), second.get()) << "it is the last one";
  section->SwitchPendingOrder(false);
  EXPECT_EQ(section->ShowingPendingOrder(), first.get());
}

TEST_F(PendingOrders, KeepTheirMarkWhenTabsAreMadeAnew) {
  section->SwitchPendingOrder(true);
  game.Add();
  section->OnOrdersChanged();
  EXPECT_EQ(Marks(), "-x-");
  EXPECT_TRUE(section->CanPendingNext());
  second->Accept();
  section->OnOrdersChanged();
  EXPECT_FALSE(section->HasPendingOrders());
  EXPECT_EQ(section->ShowingPendingOrder(), second.get()) << "it fades away as it was";
  section->Owner().SetActive(false);
  EXPECT_EQ(section->ShowingPendingOrder(), nullptr);
}

TEST_F(PendingOrders, KeepTheVipAwayFromSpecialOrders) {
  EXPECT_TRUE(section->showingPendingOrderView->CanAcceptX2_Special());
  second->isSpecial = true;
  section->SwitchPendingOrder(true);
  section->SwitchPendingOrder(false);
  EXPECT_FALSE(section->showingPendingOrderView->CanAcceptX2_Special());
}

TEST_F(PendingOrders, LeadToOneThatTakesNoVideo) {
  section->ShowSimpleOrder();
  EXPECT_EQ(section->ShowingPendingOrder(), first.get()) << "it is one already";
  const auto third = game.Add();
  section->OnOrdersChanged();
  EXPECT_FALSE(section->OffersSimpleOrder());
  first->isSpecial = true;
  second->isRejected = true;
  EXPECT_TRUE(section->OffersSimpleOrder());
  section->ShowSimpleOrder();
  EXPECT_EQ(section->ShowingPendingOrder(), third.get());
  EXPECT_FALSE(section->OffersSimpleOrder());
  third->isRejected = true;
  section->SwitchPendingOrder(false);
  section->SwitchPendingOrder(false);
  EXPECT_EQ(section->ShowingPendingOrder(), first.get());
  EXPECT_FALSE(section->OffersSimpleOrder()) << "nobody else is left";
}

// ---- nobody waits

namespace {

struct Waiting : testing::Test {
  Waiting() {
    game.main->misc = game.Make<WorldMisc>();
    game.Start();
    section = game.Spawn<OrderSub_WaitingNew>();
    game.main->AddDiamond(10);
  }
  void Wait(float seconds) const { game.orders->CurrWaitTime = seconds; }

  TestOrders game;
  OrderSub_WaitingNew* section;
};

}  // namespace

TEST_F(Waiting, CostsMoreTheLongerItLasts) {
  const struct {
    float seconds;
    int diamonds;
  } cases[] = {{0, 1}, {1, 1}, {2, 1}, {5, 3}, {10, 5}, {30, 7}, {60, 8}, {90, 9}, {120, 10}, {600, 13}};
  for (const auto& [seconds, diamonds] : cases) {
    Wait(seconds);
    EXPECT_EQ(section->NewOrderDiamonds(), diamonds) << seconds;
  }
}

TEST_F(Waiting, EndsForDiamondsOrForNothing) {
  game.Stock(*game.boards, 50);
  Wait(120);
  EXPECT_TRUE(section->OffersDiamonds() && section->OffersVideo() && !section->OffersFree());
  section->OnDiamondOrdersPressed();
  EXPECT_EQ(game.main->Diamond(), 0) << "all that there were";
  EXPECT_TRUE(game.orders->HasCustomerOrder());

  game.orders->ClearOrders();
  Wait(120);
  section->OnDiamondOrdersPressed();
  EXPECT_FALSE(game.orders->HasCustomerOrder());
  Wait(30);
  EXPECT_TRUE(section->OffersFree() && !section->OffersDiamonds()) << "nobody shall pay by mistake";
  section->OnInstantOrdersPressed();
  EXPECT_TRUE(game.orders->HasCustomerOrder());
}

TEST_F(Waiting, CostsNothingWhenNobodyWouldCome) {
  game.universe->AddTickets(1);
  const auto pressAll = [this] {
    Wait(120);
    section->OnDiamondOrdersPressed();
    section->OnRVOrdersPressed();
    section->OnInstantOrdersPressed();
    EXPECT_EQ(game.main->Diamond(), 10);
    EXPECT_EQ(game.universe->Tickets(), 1);
    EXPECT_EQ(game.orders->CurrWaitTime, 120);
  };
  pressAll();  // there is nothing to sell
  EXPECT_TRUE(section->OffersDiamonds() && !section->CanCome()) << "its button stays, and is grey";
  game.Stock(*game.boards, 50);
  const auto accepted = game.Add();
  accepted->Accept();
  pressAll();
  EXPECT_EQ(game.orders->Orders(), OrderManager::OrderList{accepted}) << "it is not driven away";
}

TEST_F(Waiting, EndsWithAVideo) {
  game.Stock(*game.boards, 50);
  Wait(30);
  EXPECT_FALSE(section->ShowRVNewOrdersButton());
  Wait(30.1f);
  EXPECT_TRUE(section->ShowRVNewOrdersButton());
  section->OnRVOrdersPressed();
  EXPECT_FALSE(game.orders->HasCustomerOrder()) << "there is none";
  EXPECT_FALSE(game.orders->PauseNewOrder) << "the customers of their own accord may come again";
  game.universe->AddTickets(1);
  section->OnRVOrdersPressed();
  EXPECT_TRUE(game.orders->HasCustomerOrder());
  EXPECT_FALSE(game.orders->PauseNewOrder);
  EXPECT_EQ(game.main->Misc()->Cooldown_NewOrderSkip, 1800);
}

// ---- orders that come by themselves

TEST(AutomaticOrders, SayWhatTheManagerLacks) {
  TestOrders game;
  auto* manager = game.AddSupervisor<StorageSupervisor>("rowan", 1);
  manager->autoOrderPrestigeRequire.steps = {{0, 3}};
  manager->capacityFormula = manager->orderIntervalFormula = game.Always(60);
  auto* room = game.Make<StorageCapMod_Supervisor>();
  room->preEquipSupervisor = manager;
  game.indoor->sellableStorageGroup->capacityModifier = room;
  game.Start();
  const auto* section = game.Spawn<OrderSub_AutoInfo>();
  EXPECT_EQ(section->Supervisor(), manager);
  EXPECT_TRUE(section->ShowLevelRequired() && section->AutoOff());
  EXPECT_EQ(section->AutoLevelRequired(), 3);

  manager->BulkUpgrades(3);
  EXPECT_TRUE(section->AutoWaiting());
  EXPECT_TRUE(section->IsNeeded());
  const auto customer = game.Add();
  customer->Accept();
  const auto automatic = game.Add();
  automatic->isAuto = true;
  automatic->Accept();
  EXPECT_TRUE(section->AutoQueued());
  customer->Fulfill(10);
  EXPECT_TRUE(section->AutoProcessing());
  EXPECT_TRUE(section->IsNeeded());
}

TEST(WorkshopOrders, ShowOneStateAtATime) {
  struct Workshop : ConstructionManager {
    bool IsAvailable() const override { return true; }
    double GetResourceAmount(ResourceType /*resource*/) const override { return stock; }
    double GetResourceCapacity(ResourceType /*resource*/) const override { return 100; }
    double stock = 0;
  };
  TestOrders game;
  auto* workshop = game.Make<Workshop>();
  game.main->constructionManager = workshop;
  game.Start();
  auto* section = game.Spawn<OrderSub_ConstructionInfo>();
  const auto state = [&] {
    section->OnOrdersChanged();
    game.Step(0.01f);
    const std::pair<bool, const char*> states[] = {
        {section->ShowInDelivery, "delivery "},  {section->ShowInQueue, "queue "},
        {section->ShowHasOrder, "order "},       {section->ShowWaitForSite, "site "},
        {section->ShowReachedCapacity, "full "}, {section->ShowTimeLeft, "time "}};
    std::string all;
    for (const auto& [holds, name] : states) all += holds ? name : "";
    return all;
  };
  EXPECT_TRUE(section->ShowSection);
  EXPECT_EQ(state(), "time ");
  workshop->stock = 100;
  EXPECT_EQ(state(), "full ");

  auto* site = game.Make<ConstructionSite>();
  for (int i = 0; i < 3; ++i) {
    auto* stage = game.Make<ConstructionSiteStage>();
    stage->buildCosts = {{ResourceType::Timbrex, 120}};
    site->constructionStages.emplace_back(stage);
  }
  workshop->site = site;
  site->Wakeup(game.main);
  for (int i = 0; i < 2; ++i) site->constructionStages[i]->IsCompleted = true;
  site->Begin();
  EXPECT_EQ(state(), "full ") << "the stage costs more";
  site->CurrentStage()->IsStarted = true;
  EXPECT_EQ(state(), "site ");
  EXPECT_EQ(section->WaitingForSiteStage, "3");

  const auto customer = game.Add(), wanted = game.Add();
  wanted->orderTarget = OrderTarget::Construction;
  EXPECT_EQ(state(), "order ");
  customer->Accept();
  wanted->Accept();
  EXPECT_EQ(state(), "queue ");
  customer->Fulfill(10);
  EXPECT_EQ(state(), "delivery ");
  EXPECT_TRUE(section->IsNeeded());
}
