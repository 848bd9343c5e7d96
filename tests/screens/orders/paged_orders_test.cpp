#include "screens/orders/OrderView.h"
#include "screens/orders/OrderViewButton.h"
#include "screens/orders/OrdersPopup_Old.h"
#include "tests/commerce/orders/TestOrders.h"
#include "utility/presentation/AMonoAnim.h"

namespace {

struct Anim : ElbrinExtra::MonoAnim::AMonoAnim {
  void Run() override { ++runs; }
  void Pause() override {}
  void Resume() override {}
  void DoRun() override {}
  void DoRevert() override {}
  void DoStop() override {}
  int runs = 0;
};

struct PagedOrders : testing::Test {
  PagedOrders() {
    game.Start();
    anim = game.Spawn<Anim>();
    engine::SceneObject* object = engine::Spawn("popup", nullptr, false);
    popup = object->Add<OrdersPopup_Old>([this, object](OrdersPopup_Old& one) {
      const auto original = [](const char* name) { return engine::Spawn(name, nullptr, false); };
      one.orderViewPrefab = original("view")->Add<OrderView>();
      one.viewsParent = engine::Spawn("views", object);
      one.orderViewButtonPrefab = original("tab")->Add<OrderViewButton>();
      one.viewButtonsParent = engine::Spawn("tabs", object);
      for (auto* fixed :
           {&one.viewingPendingOrderView, &one.activeOrderView, &one.lastOrderView, &one.autoOrderView}) {
        *fixed = engine::Spawn("fixed", object)->Add<OrderView>();
      }
      one.switchPendingAnims = {anim};
    });
  }
  /// The shown detail views, by their place.
  std::string Shown() const {
    std::string shown;
    for (const auto& view : popup->OrderViews()) shown += view->Owner().ActiveSelf() ? "x" : "-";
    return shown;
  }

  TestOrders game;
  Anim* anim;
  OrdersPopup_Old* popup;
};

}  // namespace

TEST_F(PagedOrders, LeadFromOneToTheNext) {
  const auto first = game.Add(), second = game.Add(), automatic = game.Add();
  automatic->isAuto = true;
  popup->Show({}, false);
  EXPECT_EQ(popup->OrderCount(), 2);
  EXPECT_EQ(Shown(), "x-");
  EXPECT_FALSE(popup->CanPrev());
  const int runs = anim->runs;
  popup->OnNextPressed();
  EXPECT_EQ(Shown(), "-x");
  EXPECT_EQ(anim->runs, runs + 1);
  popup->ShowDetailView(1);
  EXPECT_EQ(anim->runs, runs + 1) << "it is shown already";
  EXPECT_EQ(popup->viewingPendingOrderView->Order(), second.get());
  popup->OrderViewButtons()[0]->OnPressed();
  EXPECT_EQ(Shown(), "x-");
  EXPECT_TRUE(popup->OrderViewButtons()[0]->Selected());
}

TEST_F(PagedOrders, FollowTheBook) {
  game.Add();
  const auto second = game.Add();
  popup->Show({}, false);
  popup->OnNextPressed();
  game.Add();
  EXPECT_EQ(popup->CurrentOrderView()->Order(), second.get()) << "it still shows the same";
  popup->OnOrderAcceptPressed();
  EXPECT_EQ(popup->OrderCount(), 1);
  EXPECT_EQ(popup->activeOrderView->Order(), second.get());
  EXPECT_FALSE(popup->CanInteractWithCurrentOrder());
  second->Fulfill(second->amount);
  second->Claim();
  EXPECT_EQ(popup->lastOrderView->Order(), second.get());
  EXPECT_EQ(Shown(), "---");
  EXPECT_FALSE(popup->CanNext() || popup->CanPrev());

  popup->Dismiss(false);
  game.Add();
  EXPECT_EQ(popup->OrderCount(), 0) << "nobody looks any more";
}

TEST_F(PagedOrders, CallNewCustomers) {
  popup->Show({}, false);
  game.orders->CurrWaitTime = 20;
  EXPECT_TRUE(popup->CanInstantOrders());
  popup->OnInstantOrdersPressed();
  EXPECT_FALSE(popup->HasOrder()) << "there is nothing to sell";
  game.Stock(*game.boards, 90);
  game.Run(1);
  EXPECT_FALSE(popup->IsStockNotEnough());
  popup->OnInstantOrdersPressed();
  EXPECT_EQ(popup->OrderCount(), 3);
}
