#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Numbers.h"
#include "engine/reflect/Type.h"

namespace Corvane {

/// What is on sale for real money.
class Inventory {
 public:
  enum class BonusType : std::int32_t {
    Gold,
    Gem,
    Powerup,
    Blade,
    RemoveAds,
    GoldMultiplier,
    Subscription,
    TimeTravel,
    AdFree,
    AdFreePermanent,
    OfflinePlus,
    ExtraLogs,
    BizPoint,
    OfflineMult,
    OrderValueMult,
    Supervisor,
    BizChest,
    Ticket,
    Nail,
    Paint,
    WorkshopChest
  };

  struct Bonus {
    BonusType type = BonusType::Gold;
    float amount = 0;
    engine::Ref<engine::Object> data;
    std::int32_t AmountInt() const { return engine::ToInt(amount); }
  };

  /// Something that players can buy, and what they get for it.
  class Product : public engine::Object {
   public:
    enum class TargetWorld : std::int32_t { Any = 0, Main = 1, Event = 2 };
    friend DESCRIBED_ENUM(TargetWorld, Any, Main, Event);

    std::string id, transactionID;
    TargetWorld world = TargetWorld::Any;
    std::vector<Bonus> bonuses;

    /// The first of that kind, or null.
    const Bonus* BonusByType(BonusType type) const {
      for (const Bonus& bonus : bonuses) {
        if (bonus.type == type) return &bonus;
      }
      return nullptr;
    }
    /// 0 without one.
    std::int32_t AmountOf(BonusType type) const {
      const Bonus* bonus = BonusByType(type);
      return bonus ? bonus->AmountInt() : 0;
    }
  };
};

}  // namespace Corvane
