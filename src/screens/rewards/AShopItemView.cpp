#include "screens/rewards/AShopItemView.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "screens/common/CurrencySpending.h"
#include "screens/common/ViewHint.h"

DESCRIBE(AShopItemView) {
  type.Field<&AShopItemView::currencySpending>("currencySpending");
  type.Property<&AShopItemView::World>("World");
  type.Property<&AShopItemView::Bonus>("Bonus");
}

class AShopItemView::SpendHandler : public engine::Object, public Corvane::ISpendable {
  DESCRIBED(SpendHandler, engine::Object, Corvane::ISpendable)

 public:
  SpendHandler(const ShopConfig::Item& item, AShopItemView& view) : item_(item), view_(&view) {}

  const ShopConfig::Item& Item() const { return item_; }
  AShopItemView* View() const { return view_.Get(); }
  SecuredDouble Cost() const override { return item_.cost.amount; }
  Corvane::Idle::Currency Currency() const override { return item_.cost.currency; }
  void OnSpent() override { view_->OnSpent(); }
  void OnSpendFailed(Corvane::CurrencySpending& /*view*/, bool /*balanceShort*/) override {
    view_->OnSpendFailed();
  }

 private:
  const ShopConfig::Item& item_;  // of an asset
  engine::Ref<AShopItemView> view_;
};
DESCRIBE(AShopItemView::SpendHandler) {}

void AShopItemView::Listen(bool listen) {
  if (listen && Data()) {
    world_ = Corvane::Idle::Universe::CurrentWorld();
    currencySpending->Setup(engine::Make<SpendHandler>(*Data(), *this));
  } else {
    currencySpending->TearDown();
  }
}

void AShopItemView::OnSpendFailed() { SayAt(*currencySpending, "Shop/Not enough diamond", 5); }
