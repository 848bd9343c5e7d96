#include "screens/offers/OfferView.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "screens/offers/OfferPopupController.h"
#include "ui/framework/T.h"
#include "utility/runtime/EventDispatcher.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(AOfferView) {
  using Self = AOfferView;
  type.Field<&Self::offer>("offer");
  type.Field<&Self::availability>("availability");
  type.Field<&Self::onPurchased>("onPurchased");
  type.Field<&Self::onExpired>("onExpired");
  type.Property<&Self::OfferNoCache>("OfferNoCache");
  type.Property<&Self::Available>("Available");
  type.Property<&Self::LastChance>("LastChance");
  type.Property<&Self::ShowTimeLastChanceBG>("ShowTimeLastChanceBG");
  type.Property<&Self::IsCheaper>("IsCheaper");
  type.Property<&Self::SavingText>("SavingText");
  type.Property<&Self::BuyText>("BuyText");
  type.Property<&Self::Helps>("Helps");
  type.Property<&Self::HelpText>("HelpText");
  type.Property<&Self::HasCardBonus>("HasCardBonus");
  type.Property<&Self::TotalCardBonus>("TotalCardBonus");
  type.Property<&Self::HasBizPointBonus>("HasBizPointBonus");
  type.Property<&Self::HasBizChestBonus>("HasBizChestBonus");
  type.Property<&Self::MoreThan3Bonus>("MoreThan3Bonus");
  type.Method<&Self::Purchase>("Purchase");
  type.Method<&Self::CallPopup>("CallPopup");
}
DESCRIBE(OfferView) { type.Property<&OfferView::Offer>("Offer"); }
DESCRIBE(OfferShopBanner) { type.Property<&OfferShopBanner::IsListed>("IsListed"); }
DESCRIBE(BestOfferBanner) {}
DESCRIBE(DoubleOfferView) {
  type.Property<&DoubleOfferView::Offer>("Offer");
  type.Method<&DoubleOfferView::PurchaseSecond>("PurchaseSecond");
}

const std::vector<std::string>& AOfferView::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "progress"};
  return filters;
}

// ---- what is in it

bool AOfferView::IsCheaper() const {
  const auto regular = offer ? offer->Product() : nullptr;
  const auto now = offer ? offer->EffectiveProduct() : nullptr;
  return regular && now && now->LocalizedPrice() < regular->LocalizedPrice();
}

std::string AOfferView::SavingText() const {
  if (!IsCheaper()) return {};
  const float part = offer->EffectiveProduct()->LocalizedPrice() / offer->Product()->LocalizedPrice();
  return T::Say("Shop/{X} percent off", engine::RoundToInt(100 * (1 - part)));
}

std::string AOfferView::BuyText() const {
  const auto product = offer ? offer->EffectiveProduct() : nullptr;
  return product ? T::Say("Shop/Buy for X", product->LocalizedPriceString()) : "";
}

std::string AOfferView::HelpText() const { return Helps() ? T::Say(offer->bonusString) : ""; }

std::vector<std::shared_ptr<Inventory::Bonus>> AOfferView::Cards() const {
  const auto product = offer ? offer->EffectiveProduct() : nullptr;
  return product ? product->SupervisorBonus() : std::vector<std::shared_ptr<Inventory::Bonus>>();
}
std::int32_t AOfferView::TotalCardBonus() const {
  std::int32_t sum = 0;
  for (const auto& bonus : Cards()) sum += bonus->AmountInt();
  return sum;
}
std::int32_t AOfferView::AmountOf(Inventory::BonusType type) const {
  const auto product = offer ? offer->EffectiveProduct() : nullptr;
  return product ? product->AmountOf(type) : 0;
}
bool AOfferView::MoreThan3Bonus() const {
  const auto product = offer ? offer->EffectiveProduct() : nullptr;
  return product && product->bonuses.size() > 3;
}

// ---- life

void AOfferView::SetOffer(ProductOffer* shown) {
  TearDown();
  offer = shown;
  Setup();
}

void AOfferView::Setup() {
  if (!offer) return Logger::Error<AOfferView>(this, "Offer is NULL");
  availability->Setup();
  Listen(true);
  TriggerChanged(kAll);
}

void AOfferView::TearDown() {
  if (offer) Listen(false);
  availability->TearDown();
}

void AOfferView::Listen(bool listen) {
  Follow<&AOfferView::OnTimer>(offer->TimerChanged, this, listen);
  Follow<&AOfferView::OnState>(offer->StateChanged, this, listen);
  EventDispatcher& bus = EventDispatcher::Instance();
  if (listen) {
    bus.AddListener<&AOfferView::OnStoreInitialized>(EventType::StoreInitialized, this);
  } else {
    bus.RemoveListener<&AOfferView::OnStoreInitialized>(EventType::StoreInitialized, this);
  }
}

void AOfferView::OnState(ProductOffer& shown, OfferState /*before*/) {
  TriggerChanged(kAll);
  if (shown.CurrentState == OfferState::Purchased) onPurchased();
  if (shown.CurrentState == OfferState::Expired) onExpired();
}

// ---- in the shop

void OfferShopBanner::SetBest(bool isBest) {
  if (std::exchange(isBest_, isBest) != isBest) TriggerChanged(1);
}

std::vector<OfferShopBanner*> BestOfferBanner::Rows() const {
  return Owner().Parent()->GetAllInChildren<OfferShopBanner>(true);
}

OfferShopBanner* BestOfferBanner::Choose() const {
  const std::vector<OfferShopBanner*> rows = Rows();
  const auto best = std::ranges::find_if(rows, &OfferShopBanner::Available);
  for (OfferShopBanner* row : rows) row->SetBest(best != rows.end() && row == *best);
  return best == rows.end() ? rows.front() : *best;
}

void BestOfferBanner::OnEnable() {
  offer = Choose()->offer;
  for (OfferShopBanner* row : Rows()) row->DataChanged.Set<&BestOfferBanner::OnRowChanged>(this);
  OfferView::OnEnable();
}
void BestOfferBanner::OnDisable() {
  for (OfferShopBanner* row : Rows()) row->DataChanged.Remove<&BestOfferBanner::OnRowChanged>(this);
  OfferView::OnDisable();
}

void BestOfferBanner::OnRowChanged(IDataProvider& /*row*/, std::int32_t /*mask*/, engine::Value /*data*/) {
  const engine::Ref<ProductOffer> best = Choose()->offer;
  if (best != offer) SetOffer(best.Get());
}

// ---- what the player does

void AOfferView::Purchase() {
  if (offer) offer->Purchase();
}
void DoubleOfferView::PurchaseSecond() {
  if (Offer()) Offer()->PurchaseSecond();
}
void AOfferView::CallPopup() const {
  if (offer) OfferPopupController::Open(*offer);
}

}  // namespace Corvane
