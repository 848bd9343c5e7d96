#include "progression/ChestRewardGeneratingConfig.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "services/persistence/PersistentData.h"

DESCRIBE(ChestRewardGeneratingConfig::ProbsGroup) {
  type.Field<&ProbsGroup::probs>("probs");
  type.Field<&ProbsGroup::transitionNum>("transitionNum");
}
DESCRIBE(ChestRewardGeneratingConfig) {
  type.Field<&ChestRewardGeneratingConfig::othersProbs>("othersProbs");
  type.Field<&ChestRewardGeneratingConfig::probsGroups>("probsGroups");
}

const ChestRewardGeneratingConfig::ProbsGroup& ChestRewardGeneratingConfig::GroupFor(
    std::int32_t index) const {
  return probsGroups[std::min(static_cast<std::size_t>(std::max(index, 0)), probsGroups.size() - 1)];
}

std::pair<std::vector<float>, std::int32_t> ChestRewardGeneratingConfig::GetPropsGroups(
    std::int32_t index, std::int32_t numOthers) const {
  const ProbsGroup& group = GroupFor(index);
  std::vector<float> probs = group.probs;
  if (index >= kAlone && !probs.empty()) {
    const float share = probs.front();
    probs.erase(probs.begin());
    const std::size_t others = std::min(static_cast<std::size_t>(numOthers), othersProbs.size());
    for (std::size_t i = 0; i < others; ++i) probs.push_back(othersProbs[i] * share);
  }
  return {std::move(probs), group.transitionNum};
}

void ChestRewardGeneratingConfig::CountChest(std::int32_t available) {
  if (available == LastSupervisorNum) {
    TransitionCount = 0;
    return;
  }
  if (available != LastSupervisorNum + 1) {
    TransitionCount = 0;
    LastSupervisorNum = available - 1;
  }
  if (++TransitionCount <= GetTransitionNum(available - 1)) return;
  LastSupervisorNum = available;
  TransitionCount = 0;
}

void ChestRewardGeneratingConfig::SavePersistentData(Corvane::PersistentData& data) {
  data.Set("LastSupervisorNum", LastSupervisorNum);
  data.Set("TransitionCount", TransitionCount);
}
void ChestRewardGeneratingConfig::LoadPersistentData(Corvane::PersistentData& data) {
  LastSupervisorNum = std::max(0, data.Get<int>("LastSupervisorNum"));
  TransitionCount = data.Get<int>("TransitionCount");
}
