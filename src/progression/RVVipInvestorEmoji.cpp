#include "progression/RVVipInvestorEmoji.h"

#include "engine/reflect/Describe.h"
#include "progression/RVVipInvestorRunner.h"
#include "utility/placing/TransformFollower.h"

DESCRIBE(RVVipInvestorEmoji) {
  type.Field<&RVVipInvestorEmoji::root>("root");
  type.Field<&RVVipInvestorEmoji::good>("good");
  type.Field<&RVVipInvestorEmoji::bad>("bad");
}

ElbrinExtra::TransformFollower* RVVipInvestorEmoji::Follower() const {
  return root ? root->GetInChildren<ElbrinExtra::TransformFollower>(true) : nullptr;
}

void RVVipInvestorEmoji::Refresh(const RVVipInvestorRunner& runner) {
  ToggleVisible(runner.IsShowing() && runner.HasEmotion());
  ToggleEmotion(runner.IsPositiveEmotion());
}

void RVVipInvestorEmoji::ToggleVisible(bool on) {
  if (root) root->SetActive(on);
}
void RVVipInvestorEmoji::ToggleEmotion(bool isGood) {
  if (good) good->SetActive(isGood);
  if (bad) bad->SetActive(!isGood);
}
