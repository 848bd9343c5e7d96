#include "screens/rewards/RewardAmountView.h"

#include "app/world/GameConfig.h"
#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/canvas/SpriteSet.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"

using Corvane::Idle::Currency;

DESCRIBE(RewardAmountView) {
  using Self = RewardAmountView;
  type.Field<&Self::type>("type");
  type.Field<&Self::overrideSprite>("overrideSprite");
  type.Field<&Self::overrideTMPSprite>("overrideTMPSprite");
  type.Field<&Self::overrideSpriteSelector>("overrideSpriteSelector");
  type.Field<&Self::overrideTMPSpriteSelector>("overrideTMPSpriteSelector");
  type.Field<&Self::hasRequire>("hasRequire");
  type.Field<&Self::showSuperText>("showSuperText");
  type.Field<&Self::superText>("superText");
  type.Field<&Self::Amount>("Amount").Runtime();
  type.Field<&Self::Amount2>("Amount2").Runtime();
  type.Field<&Self::Require>("Require").Runtime();
  type.Property<&Self::Sprite>("Sprite");
  type.Property<&Self::TMPSpriteAsset>("TMPSpriteAsset");
  type.Property<&Self::SuperText, &Self::SetSuperText>("SuperText");
  type.Property<&Self::ShowSuperText, &Self::SetShowSuperText>("ShowSuperText");
  type.Property<&Self::ShowRequire>("ShowRequire");
  type.Property<&Self::HasAmount>("HasAmount");
  type.Property<&Self::HasAmount2>("HasAmount2");
  type.Property<&Self::HasAnyAmount>("HasAnyAmount");
  type.Property<&Self::HasRequire>("HasRequire");
  type.Property<&Self::IsRequireMet>("IsRequireMet");
  type.Property<&Self::AmountOverAmount2>("AmountOverAmount2");
  type.Property<&Self::AmountOverRequire>("AmountOverRequire");
  type.Property<&Self::CurrentOverAmount>("CurrentOverAmount");
  type.Property<&Self::CurrentOverRequire>("CurrentOverRequire");
  type.Property<&Self::CurrentWorldHasEnoughForAmount>("CurrentWorldHasEnoughForAmount");
  type.Property<&Self::CurrentWorldHasEnoughForAmount2>("CurrentWorldHasEnoughForAmount2");
  type.Property<&Self::CurrentWorldHasEnoughForRequire>("CurrentWorldHasEnoughForRequire");
  type.Method<&Self::SetAmount>("SetAmount");
  type.Method<&Self::SetAmount2>("SetAmount2");
  type.Method<&Self::SetRequire>("SetRequire");
}

void RewardAmountView::Change(SecuredDouble& field, SecuredDouble amount) {
  field = amount;
  TriggerChangedAll();
}
void RewardAmountView::SetSuperText(const std::string& text) {
  superText = text;
  TriggerChangedAll();
}
void RewardAmountView::SetShowSuperText(bool show) {
  showSuperText = show;
  TriggerChangedAll();
}

engine::Sprite* RewardAmountView::Sprite() const {
  const auto* info = GameConfig::Instance().GetRewardInfo(type);
  return AssetSelector::UseValue<engine::Sprite>(overrideSpriteSelector, info ? info->Icon() : nullptr);
}
engine::SpriteSet* RewardAmountView::TMPSpriteAsset() const {
  const auto* info = GameConfig::Instance().GetRewardInfo(type);
  return AssetSelector::UseValue<engine::SpriteSet>(overrideTMPSpriteSelector,
                                                    info ? info->TmpSprite() : nullptr);
}

std::string RewardAmountView::Over(SecuredDouble part, SecuredDouble whole) {
  return engine::Format("{0:0.#}/{1:0.#}", part, whole);
}

SecuredDouble RewardAmountView::Current() const {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  if (!world) return 0;
  switch (type) {
    case RewardType::Cash:
      return world->GetCurrency(Currency::Gold);
    case RewardType::Diamond:
      return world->GetCurrency(Currency::Diamond);
    case RewardType::BizPoint:
      return world->GetCurrency(Currency::BizPoint);
    case RewardType::Reputation:
      return world->GetCurrency(Currency::Reputation);
    default:
      return 0;
  }
}
