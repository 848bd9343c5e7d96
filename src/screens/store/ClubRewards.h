#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/IDataProvider.h"

namespace Corvane {
class SubscriptionView;
}

/// Pays what members of the timber club take home every day and every week.
class ClubRewards : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(ClubRewards, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<Corvane::SubscriptionView> membership;
  std::int32_t dailyDiamonds = 20, weeklyDiamonds = 100;
  std::int32_t weeklyChests = 1;  // golden ones

  // Each pays as soon as there is something to take, once.
  void TakeDailyReward();
  void TakeWeeklyReward();

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }

 private:
  void Pay(std::int32_t diamonds, std::int32_t chests);
};
