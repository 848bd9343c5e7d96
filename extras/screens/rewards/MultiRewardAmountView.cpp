#include "screens/rewards/MultiRewardAmountView.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(MultiRewardAmountView) {
  using Self = MultiRewardAmountView;
  using enum RewardType;
  type.Field<&Self::setActiveWithAmount>("setActiveWithAmount");
  type.Field<&Self::setActiveWithRequire>("setActiveWithRequire");
  type.Method<&Self::Active<Cash>>("CashActive");
  type.Method<&Self::Amount<Cash>>("CashAmount");
  type.Method<&Self::Require<Cash>>("CashRequire");
  type.Method<&Self::Active<Diamond>>("DiamondActive");
  type.Method<&Self::Amount<Diamond>>("DiamondAmount");
  type.Method<&Self::Require<Diamond>>("DiamondRequire");
  type.Method<&Self::Active<BizPoint>>("BizPointActive");
  type.Method<&Self::Amount<BizPoint>>("BizPointAmount");
  type.Method<&Self::Require<BizPoint>>("BizPointRequire");
  type.Method<&Self::Active<Reputation>>("ReputationActive");
  type.Method<&Self::Amount<Reputation>>("ReputationAmount");
  type.Method<&Self::Require<Reputation>>("ReputationRequire");
  type.Method<&Self::Active<Card>>("CardActive");
  type.Method<&Self::Amount<Card>>("CardAmount");
  type.Method<&Self::Require<Card>>("CardRequire");
}

std::vector<RewardAmountView*> MultiRewardAmountView::Of(RewardType type) const {
  auto views = Owner().GetAllInChildren<RewardAmountView>(true);
  std::erase_if(views, [type](const RewardAmountView* one) { return one->type != type; });
  return views;
}

void MultiRewardAmountView::SetActive(RewardType type, bool active) const {
  for (RewardAmountView* one : Of(type)) one->Owner().SetActive(active);
}
void MultiRewardAmountView::SetAmount(RewardType type, SecuredDouble amount) const {
  for (RewardAmountView* one : Of(type)) one->SetAmount(amount);
  if (setActiveWithAmount) SetActive(type, amount > 0);
}
void MultiRewardAmountView::SetRequire(RewardType type, SecuredDouble amount) const {
  for (RewardAmountView* one : Of(type)) one->SetRequire(amount);
  if (setActiveWithRequire) SetActive(type, amount > 0);
}
