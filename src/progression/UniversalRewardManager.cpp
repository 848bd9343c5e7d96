#include "progression/UniversalRewardManager.h"

#include "engine/reflect/Describe.h"
#include "services/persistence/PersistentData.h"

DESCRIBE(UniversalRewardManager) {
  type.Field<&UniversalRewardManager::shopRvDiamondReward>("shopRvDiamondReward");
}

void UniversalRewardManager::Wakeup() {
  shopRvDiamondReward->Changed.Set<&UniversalRewardManager::OnRvDiamondChanged>(this);
  shopRvDiamondReward->OnReset.Set<&UniversalRewardManager::OnRvDiamondReset>(this);
}
void UniversalRewardManager::TriggerValueChangedAll() {
  for (int category = 0; category < 5; ++category) ValueChanged(category, GetCategoryValue(category));
}
void UniversalRewardManager::SavePersistentData(Corvane::PersistentData& data) {
  data.Store(*shopRvDiamondReward);
}
void UniversalRewardManager::LoadPersistentData(Corvane::PersistentData& data) {
  data.Load(*shopRvDiamondReward);
}
