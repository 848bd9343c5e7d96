#include "screens/rewards/DiamondForBizPointView.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "screens/common/CommonUI.h"
#include "screens/common/CurrencySpending.h"
#include "screens/rewards/ViewHint.h"
#include "ui/framework/Keys.h"

DESCRIBE(DiamondForBizPointView) {
  type.Field<&DiamondForBizPointView::currencySpending>("currencySpending");
  type.Property<&DiamondForBizPointView::World>("World");
  type.Property<&DiamondForBizPointView::Bonus>("Bonus");
  type.Property<&DiamondForBizPointView::Picture>("Picture");
}

class DiamondForBizPointView::SpendHandler : public engine::Object, public Corvane::ISpendable {
  DESCRIBED(SpendHandler, engine::Object, Corvane::ISpendable)

 public:
  SpendHandler(const ShopConfig::Item& item, DiamondForBizPointView& view) : item_(item), view_(&view) {}

  SecuredDouble Cost() const override { return item_.cost.amount; }
  Corvane::Idle::Currency Currency() const override { return item_.cost.currency; }
  void OnSpent() override { view_->OnSpent(); }
  void OnSpendFailed(Corvane::CurrencySpending& /*view*/, bool /*balanceShort*/) override {
    view_->OnSpendFailed();
  }

 private:
  const ShopConfig::Item& item_;  // of an asset
  engine::Ref<DiamondForBizPointView> view_;
};
DESCRIBE(DiamondForBizPointView::SpendHandler) {}

engine::Sprite* DiamondForBizPointView::Picture() const {
  return Data() ? dynamic_cast<engine::Sprite*>(Data()->extra.Get()) : nullptr;
}

void DiamondForBizPointView::Listen(bool listen) {
  if (listen && Data()) {
    world_ = Corvane::Idle::Universe::CurrentWorld();
    currencySpending->Setup(engine::Make<SpendHandler>(*Data(), *this));
  } else {
    currencySpending->TearDown();
  }
}

void DiamondForBizPointView::OnSpent() {
  constexpr int kStars = 10;
  constexpr float kBurst = 250;
  World()->AddBizPoint(Bonus());
  if (CommonUI* ui = CommonUI::Current()) {
    ui->SpawnFlyingBizPoint(Bonus(), kStars, Owner().Position(), kBurst, false, true);
  }
}
void DiamondForBizPointView::OnSpendFailed() {
  SayAt(*currencySpending, Corvane::Keys::Shop_Not_enough_diamond, 5);
}
