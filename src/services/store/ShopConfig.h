#pragma once
#include <memory>
#include <vector>

#include "app/assets/AssetSelector.h"
#include "app/life/CurrencyAmount.h"
#include "engine/content/Asset.h"

namespace engine {
class Sprite;
}

/// What can be bought for diamonds, whatever the world.
class ShopConfig : public engine::Asset {
  DESCRIBED(ShopConfig, engine::Asset)

 public:
  enum class ItemType : std::int32_t { TimeTravel, BizPoint };
  friend DESCRIBED_ENUM(ItemType, TimeTravel, BizPoint);

  struct Item : engine::Object {
    DESCRIBED(Item, engine::Object)

   public:
    ItemType type = ItemType::BizPoint;
    Corvane::Idle::CurrencyAmount cost;
    SecuredDouble bonus;               // that many biz points, or seconds of income
    engine::Ref<engine::Asset> extra;  // its picture, unless the selector has one for this world
    AssetSelector extraSelector;

    SecuredDouble Cost() const { return cost.amount; }
    SecuredDouble Bonus() const { return bonus; }
    engine::Sprite* ExtraSprite() const;
  };

  std::vector<std::shared_ptr<Item>> bizPoints, timeTravels;
};
