#include "commerce/orders/CustomerConfig.h"
#include "factory/logistics/BundlePackageData.h"
#include "model/idle/Parameter.h"
#include "progression/Chest.h"
#include "progression/RewardManager.h"
#include "services/persistence/PersistentData.h"
#include "tests/commerce/orders/TestOrders.h"
#include "workshop/ConstructionManager.h"

using Corvane::PersistentData;

namespace {

struct Workshop : ConstructionManager {
  bool isOpen = true;
  std::vector<ResourceAmount> received;
  bool IsAvailable() const override { return isOpen; }
  bool IsOperating() const override { return isOpen; }
  void AddResourceFromMainOrder(ResourceType resource, double amount) override {
    received.push_back({resource, amount});
  }
};

}  // namespace

TEST(Order, PaysEachDeliveryAtOnce) {
  TestOrders game;
  game.Start();
  OrderEar ear(*game.orders);
  const auto order = game.Add(10, 3);
  order->fulfilledAmount = 7;
  ear.Take();
  const double before = game.main->Gold();
  order->Fulfill(5);
  EXPECT_EQ(game.main->Gold(), before + 9) << "three were missing";
  EXPECT_EQ(ear.Take(), "+3 fulfilled ");
  order->Fulfill(1);
  EXPECT_EQ(game.main->Gold(), before + 9);
  EXPECT_EQ(ear.Take(), "");
  order->amount = order->fulfilledAmount = 0;
  EXPECT_EQ(order->FulfilledRatio(), 1);
}

TEST(Order, IsWorthWhatItsKindPays) {
  TestOrders game;
  Workshop workshop;
  game.main->constructionManager = &workshop;
  game.orders->baseBizPointPlenty = 4;
  game.Start();
  workshop.isOpen = false;
  struct Case {
    const char* kind;
    void (*change)(Order&);
    double value;
    int bizPoints;
  };
  const Case cases[] = {
      {"plain", [](Order&) {}, 360, 4},
      {"special", [](Order& o) { o.isSpecial = true; }, 120, 0},
      {"doubled", [](Order& o) { o.AcceptVIP(); }, 720, 8},
      {"automatic", [](Order& o) { o.isAuto = true; }, 360, 0},
      {"construction", [](Order& o) { o.orderTarget = OrderTarget::Construction; }, 0, 0},
      {"paid in nails, without a workshop",
       [](Order& o) {
         o.resourceRewards = {{ResourceType::Nail, 2}};
       },
       360, 4},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.kind);
    const auto order = game.Add(10, 30);
    order->valueMult = 1.2;
    order->quantity = Order::QuantityType::Plenty;
    c.change(*order);
    EXPECT_NEAR(order->TotalValue(), c.value, 0.001);
    EXPECT_EQ(order->BizPoints(), c.bizPoints);
  }
  const auto order = game.Add();
  order->resourceRewards = {{ResourceType::Nail, 2}, {ResourceType::Paint, 1}};
  workshop.isOpen = true;
  EXPECT_EQ(order->TotalValue(), 0);
  order->Claim();
  EXPECT_EQ(workshop.received, order->resourceRewards);
}

TEST(Order, GivesAChestWhenItIsSpecial) {
  struct Box : FreeChest {
    std::string done;
    void Setup() override { done += "setup "; }
    void Claim(bool dontSetTimer) override { done += dontSetTimer ? "open " : "wait "; }
  } box;
  TestOrders game;
  RewardManager rewards;
  rewards.freeChest = &box;
  game.main->rewardManager = &rewards;
  game.Start();
  const auto order = game.Add();
  order->isSpecial = true;
  order->Claim();
  EXPECT_EQ(box.done, "setup open ");
  EXPECT_EQ(game.main->BizPoint(), 0);
}

TEST(Order, ClaimsItselfWhenNobodyHasAskedForIt) {
  TestOrders game;
  game.Start();
  OrderEar ear(*game.orders);
  for (const bool isAuto : {true, false}) {
    const auto order = game.Add(2);
    order->isAuto = isAuto;
    if (!isAuto) order->orderTarget = OrderTarget::Construction;
    order->Accept();
    ear.Take();
    order->Fulfill(2);
    EXPECT_EQ(ear.Take(), "+2 fulfilled idle claimed ");
    EXPECT_TRUE(order->isClaimed);
  }
  EXPECT_EQ(game.main->BizPoint(), 0);
}

TEST(Order, TellsWhenItIsWorthAnotherSum) {
  struct Ear : engine::Object {
    int told = 0;
    void Changed(Order&) { ++told; }
  } ear;
  TestOrders game;
  game.Start();
  const auto order = game.Add(1, 10);
  Corvane::Idle::Parameter shop("shop", 3);
  order->SetShopValueMultParameter(&shop);
  order->OnMetaChanged.Add<&Ear::Changed>(&ear);
  EXPECT_EQ(order->TotalValue(), 30);
  shop.SetValue(4);
  EXPECT_EQ(order->TotalValue(), 40);
  EXPECT_EQ(ear.told, 1);
}

TEST(Order, KnowsWhetherItCanBeCompleted) {
  TestOrders game;
  game.Start();
  const auto order = game.Add(3);
  game.Stock(*game.boards, 2);
  game.Stock(*game.logs, 5);
  EXPECT_FALSE(order->HasProductionOrEnoughStock());
  const auto bundle = engine::Make<BundlePackageData>();
  const auto board = engine::Make<PackageData>();
  board->SetViewType(game.boards->PkgType());
  bundle->SetPackages({board});
  game.indoor->UnsoldBundles() = {bundle};
  EXPECT_TRUE(order->HasProductionOrEnoughStock()) << "one lies on a truck";
  game.indoor->UnsoldBundles().clear();
  game.In(0, 0).outputPackageMapping = game.boards;
  game.chains[0]->UnlockNext();
  EXPECT_TRUE(order->HasProductionOrEnoughStock()) << "the factory makes them";
  order->product = nullptr;
  EXPECT_FALSE(order->Match(*board));
  EXPECT_FALSE(order->HasProductionOrEnoughStock());
  EXPECT_EQ(order->GetVolumeValues().total, 3);
}

TEST(Order, IsTheSameAfterALoad) {
  TestOrders game;
  game.Start();
  const auto order = game.Add(9, 12.5);
  const CustomerConfig& customers = *CustomerConfig::Instance();
  order->SetCustomer(customers.FindCustomer("ann", false));
  order->quantity = Order::QuantityType::Plenty;
  order->resourceRewards = {{ResourceType::Nail, 3}, {ResourceType::Paint, 2}};
  order->isAccepted = true;
  order->fulfilledAmount = 4;
  PersistentData data;
  order->SavePersistentData(data);
  EXPECT_EQ(data.Get<PersistentData>("ResourceRewards")->Get<double>("2"), 3);

  const auto loaded = game.orders->SpawnOrder();
  loaded->LoadPersistentData(data);
  EXPECT_EQ(loaded->product.Get(), game.boards);
  EXPECT_EQ(loaded->Customer(), order->Customer());
  EXPECT_EQ(loaded->Speech, order->Speech);
  EXPECT_EQ(loaded->RejectSpeech, "no");
  EXPECT_EQ(loaded->UnfulfilledAmount(), 5);
  EXPECT_EQ(loaded->resourceRewards, order->resourceRewards);
  EXPECT_EQ(loaded->TotalValue(), order->TotalValue());

  data.Set("product", "Gravel");
  data.Set("customerID", "nobody");
  data.Set("fulfilledAmount", 4000);
  data.Set("baseValue", SecuredDouble(std::nan("")));
  data.Get<PersistentData>("ResourceRewards")->Set("3", -1e9);
  loaded->LoadPersistentData(data);
  EXPECT_FALSE(loaded->product);
  EXPECT_EQ(loaded->Customer()->guid, "ann") << "the first who is no VIP";
  EXPECT_EQ(loaded->fulfilledAmount, 9);
  EXPECT_EQ(loaded->TotalValue(), 0);
  ASSERT_EQ(loaded->resourceRewards.size(), 1u);
  EXPECT_EQ(loaded->resourceRewards.front().amount, 3);
}

TEST(CustomerConfig, FindsTheFirstWhoFits) {
  TestOrders game;
  const CustomerConfig& customers = *CustomerConfig::Instance();
  EXPECT_EQ(customers.GetVIPCustomer()->guid, "vip");
  EXPECT_EQ(customers.GetFlashConstructionCustomer()->guid, "flash");
  EXPECT_EQ(customers.FindCustomer("nobody", false), nullptr);
}
