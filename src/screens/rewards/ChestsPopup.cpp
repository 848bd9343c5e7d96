#include "screens/rewards/ChestsPopup.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "progression/RewardManager.h"
#include "progression/UniversalRewardManager.h"
#include "screens/rewards/ChestView.h"
#include "screens/rewards/RvDiamondView.h"
#include "services/store_analytics/ShopConfig.h"
#include "ui/framework/SubViewList.h"
#include "utility/runtime/ObjectExtensions.h"
#include "workshop/ConstructionManager.h"

using Corvane::Idle::Universe;

DESCRIBE(ChestsPopup) {
  type.Field<&ChestsPopup::shop>("shop");
  type.Field<&ChestsPopup::freeChest>("freeChest");
  type.Field<&ChestsPopup::goldenChest>("goldenChest");
  type.Field<&ChestsPopup::bizChest>("bizChest");
  type.Field<&ChestsPopup::workshopChest>("workshopChest");
  type.Field<&ChestsPopup::diamonds>("diamonds");
  type.Field<&ChestsPopup::bizPoints>("bizPoints");
  type.Field<&ChestsPopup::timeTravels>("timeTravels");
}
DESCRIBE(ChestNotification) {
  type.Property<&ChestNotification::HasChests>("HasChests");
  type.Property<&ChestNotification::Count>("Count");
  type.Property<&ChestNotification::ShowNoti>("ShowNoti");
}

void ChestsPopup::OnBeginShow(const engine::Value& /*data*/, bool /*animated*/) {
  const auto* world = Universe::CurrentWorld();
  const RewardManager* rewards = world ? world->RewardManager() : nullptr;
  const auto* general = Universe::Instance() ? Universe::Instance()->UniversalRewardManager() : nullptr;
  freeChest->Setup(rewards ? rewards->FreeChest() : nullptr);
  goldenChest->Setup(rewards ? rewards->GoldenChest() : nullptr);
  bizChest->Setup(rewards ? rewards->BizChest() : nullptr);
  const ConstructionManager* workshop = world ? world->ConstructionManager() : nullptr;
  workshopChest->Owner().SetActive(workshop && workshop->IsOperating());
  workshopChest->Setup(rewards ? rewards->WorkshopChest() : nullptr);
  diamonds->Setup(general ? general->RvDiamondReward() : nullptr);
  bizPoints->Setup(engine::Make<Corvane::SimpleSubViewListData<ShopConfig::Item>>(shop->bizPoints));
  timeTravels->Setup(engine::Make<Corvane::SimpleSubViewListData<ShopConfig::Item>>(shop->timeTravels));
  TriggerChangeAll();
}

void ChestsPopup::OnDismissed() {
  for (Corvane::ALifeCycleView* view : Owner().GetAllInChildren<Corvane::ALifeCycleView>(true)) {
    view->TearDown();
  }
}

// ---- the badge

bool ChestNotification::HasChests() const { return World() && World()->RewardManager(); }

void ChestNotification::Refresh() {
  std::int32_t count = 0;
  if (HasChests()) {
    const RewardManager& rewards = *World()->RewardManager();
    for (const Chest* chest : rewards.ThreeMainChests()) count += chest->ChestNum();
    const Chest* next = rewards.FreeChest();
    if (next && next->IsActive()) ++count;
    const RVFakeGoldenChest* forVideos = rewards.RvFakeGoldenChest();
    if (forVideos && forVideos->IsRewardActive() && forVideos->CompletedAllTasks()) ++count;
  }
  if (std::exchange(count_, count) != count) RebindAll();
}

void ChestNotification::OnEnable() {
  constexpr float kSeconds = 1;
  AUINotification::OnEnable();
  ElbrinExtra::ObjectExtensions::QURNRepeatCall(
      *this, [this](float, float) { Refresh(); }, 0, kSeconds);
}
