#include "screens/store/ShoppingButtonNoti.h"

#include <utility>

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "progression/RewardManager.h"
#include "progression/UniversalRewardManager.h"
#include "screens/store/ShopPopup.h"
#include "screens/store/ShopViewData.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(ShoppingButtonNoti) {
  type.Property<&ShoppingButtonNoti::FreeChest>("FreeChest");
  type.Property<&ShoppingButtonNoti::IsThereNoti>("IsThereNoti");
  type.Property<&ShoppingButtonNoti::Count>("Count");
  type.Property<&ShoppingButtonNoti::IsOpenForVideo>("IsOpenForVideo");
  type.Method<&ShoppingButtonNoti::ShowChests>("ShowChests");
}

RewardManager* ShoppingButtonNoti::RewardManager() const {
  return World() ? World()->RewardManager() : nullptr;
}
FreeChest* ShoppingButtonNoti::FreeChest() const {
  return RewardManager() ? RewardManager()->FreeChest() : nullptr;
}
Corvane::ShopRvDiamondReward* ShoppingButtonNoti::RVDiamond() const {
  return ShopViewData::DiamondsForVideos();
}

ShoppingButtonNoti::News ShoppingButtonNoti::Look() const {
  News news;
  news.diamonds = RVDiamond() && RVDiamond()->HasOffer();
  if (!RewardManager()) return news;
  news.freeChest = FreeChest() && (FreeChest()->IsActive() || FreeChest()->ChestNum() > 0);
  if (FreeChest() && FreeChest()->IsActive()) {
    news.isChestForVideo = !FreeChest()->ShouldHideAdsIcon();
    if (!news.isChestForVideo) ++news.chests;
  }
  for (const Chest* chest : RewardManager()->ThreeMainChests()) news.chests += chest->ChestNum();
  const RVFakeGoldenChest* forVideos = RewardManager()->RvFakeGoldenChest();
  if (forVideos && forVideos->IsRewardActive() && forVideos->CompletedAllTasks()) ++news.chests;
  return news;
}

void ShoppingButtonNoti::ShowChests() { ShopPopup::ShowChests(ShopPopup::kGoldenAndFree); }

bool ShoppingButtonNoti::Update() {
  const News news = Look();
  return std::exchange(news_, news) != news;
}

void ShoppingButtonNoti::Refresh() {
  if (Update()) RebindAll();
}

/// The next chest comes without an event.
void ShoppingButtonNoti::OnEnable() {
  constexpr float kSeconds = 1;
  AUINotification::OnEnable();
  ElbrinExtra::ObjectExtensions::QURNRepeatCall(
      *this, [this](float, float) { Refresh(); }, 0, kSeconds);
}

void ShoppingButtonNoti::ResetListeners(bool remove, bool add) {
  using Self = ShoppingButtonNoti;
  AUINotification::ResetListeners(remove, add);
  if (FreeChest()) Connect<&Self::Refresh>(FreeChest()->OnChestNumChanged, this, remove, add);
  if (RVDiamond()) Connect<&Self::OnDiamonds>(RVDiamond()->Changed, this, remove, add);
}
