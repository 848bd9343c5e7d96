#pragma once
#include <string>

#include "app/assets/AssetSelector.h"
#include "engine/scene/Component.h"
#include "model/values/SecuredDouble.h"
#include "progression/RewardType.h"
#include "ui/framework/IDataProvider.h"

namespace engine {
class Sprite;
class SpriteSet;
}  // namespace engine

/// An amount of something that can be won, with its icon, and whether the player has as much.
class RewardAmountView : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(RewardAmountView, engine::Component, Corvane::IDataProvider)

 public:
  RewardType type = RewardType::Cash;
  std::string overrideSprite, overrideTMPSprite;                    // not read: the selectors count
  AssetSelector overrideSpriteSelector, overrideTMPSpriteSelector;  // in place of the icon of the type
  bool hasRequire = false;
  bool showSuperText = false;
  std::string superText;

  SecuredDouble Amount, Amount2, Require;
  void SetAmount(SecuredDouble amount) { Change(Amount, amount); }
  void SetAmount2(SecuredDouble amount) { Change(Amount2, amount); }
  void SetRequire(SecuredDouble amount) { Change(Require, amount); }
  void SetSuperText(const std::string& text);
  void SetShowSuperText(bool show);

  engine::Sprite* Sprite() const;
  engine::SpriteSet* TMPSpriteAsset() const;
  bool ShowSuperText() const { return showSuperText && !superText.empty(); }
  const std::string& SuperText() const { return superText; }
  bool ShowRequire() const { return hasRequire; }
  bool HasAmount() const { return Amount > 0; }
  bool HasAmount2() const { return Amount2 > 0; }
  bool HasAnyAmount() const { return HasAmount() || HasAmount2(); }
  bool HasRequire() const { return Require > 0; }
  bool IsRequireMet() const { return Amount >= Require; }

  // "6 / 15"
  std::string AmountOverAmount2() const { return Over(Amount, Amount2); }
  std::string AmountOverRequire() const { return Over(Amount, Require); }
  std::string CurrentOverAmount() const { return Over(Current(), Amount); }
  std::string CurrentOverRequire() const { return Over(Current(), Require); }
  // The current world has more than that.
  bool CurrentWorldHasEnoughForAmount() const { return Current() > Amount; }
  bool CurrentWorldHasEnoughForAmount2() const { return Current() > Amount2; }
  bool CurrentWorldHasEnoughForRequire() const { return Current() > Require; }

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }

 private:
  SecuredDouble Current() const;
  static std::string Over(SecuredDouble part, SecuredDouble whole);
  void Change(SecuredDouble& field, SecuredDouble amount);
};
