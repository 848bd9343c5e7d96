#include "screens/workshop/ConstructionRewards.h"

#include "engine/base/Numbers.h"
#include "screens/common/CommonUI.h"

void FlyRewards(const ConstructionOrder::Rewards& rewards, const engine::SceneObject& from) {
  constexpr int kIcons = 20;
  constexpr float kBurst = 250;
  CommonUI* ui = CommonUI::Current();
  if (!ui) return;
  const glm::vec3 place = from.Position();
  for (const auto& [type, amount] : rewards) {
    if (type == RewardType::Cash) ui->SpawnFlyingCash(amount, kIcons, place, kBurst, false, true);
    if (type == RewardType::Reputation) ui->SpawnFlyingReputation(amount, kIcons, place, kBurst, false, true);
    if (type == RewardType::Diamond) {
      ui->SpawnFlyingGem(amount, engine::ToInt(static_cast<double>(amount)), place, kBurst, false, true);
    }
  }
}
