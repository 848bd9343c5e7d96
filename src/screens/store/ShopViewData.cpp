#include "screens/store/ShopViewData.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "progression/RewardManager.h"
#include "progression/UniversalRewardManager.h"

DESCRIBE(ShopViewData) {
  type.Property<&ShopViewData::Config>("Config");
  type.Property<&ShopViewData::World>("World");
  type.Property<&ShopViewData::RvDiamondReward>("RvDiamondReward");
  type.Property<&ShopViewData::TimeTravels>("TimeTravels");
  type.Property<&ShopViewData::DiamondBizPoints>("DiamondBizPoints");
  type.Property<&ShopViewData::FreeChest>("FreeChest");
  type.Property<&ShopViewData::GoldenChest>("GoldenChest");
  type.Property<&ShopViewData::BizChest>("BizChest");
  type.Property<&ShopViewData::WSChest>("WSChest");
}

Corvane::ShopRvDiamondReward* ShopViewData::DiamondsForVideos() {
  const auto* universe = Corvane::Idle::Universe::Instance();
  const auto* general = universe ? universe->UniversalRewardManager() : nullptr;
  return general ? general->RvDiamondReward() : nullptr;
}

std::shared_ptr<ShopViewData::Items> ShopViewData::TimeTravels() const {
  return engine::Make<Items>(config_->timeTravels);
}
std::shared_ptr<ShopViewData::Items> ShopViewData::DiamondBizPoints() const {
  return engine::Make<Items>(config_->bizPoints);
}

RewardManager* ShopViewData::Rewards() const { return world_ ? world_->RewardManager() : nullptr; }
FreeChest* ShopViewData::FreeChest() const { return Rewards() ? Rewards()->FreeChest() : nullptr; }
Chest* ShopViewData::GoldenChest() const { return Rewards() ? Rewards()->GoldenChest() : nullptr; }
Chest* ShopViewData::BizChest() const { return Rewards() ? Rewards()->BizChest() : nullptr; }
Chest* ShopViewData::WSChest() const { return Rewards() ? Rewards()->WorkshopChest() : nullptr; }
