#pragma once
#include <memory>
#include <string>
#include <vector>

#include "ui/framework/LifeCycleView.h"

namespace Corvane {
class ISpendable;
class SubViewList;
namespace Idle {
class Upgradable;
}
}  // namespace Corvane
namespace engine {
class Sprite;
}

/// What a row of a plain sheet says of something that is bought once.
class ShopOffer : public engine::Object {
  DESCRIBED(ShopOffer, engine::Object)

 public:
  std::string title, text;
  engine::Ref<engine::Sprite> icon;
  std::shared_ptr<Corvane::ISpendable> spendable;
};

/// Such a row. Its subview sells it.
class ShopOfferView : public Corvane::LifeCycleView<ShopOffer> {
  DESCRIBED(ShopOfferView, Corvane::LifeCycleView<ShopOffer>)
};

/// The rows of a plain sheet: what is bought once, above what can be made better.
class ShopSheet : public engine::Component {
  DESCRIBED(ShopSheet, engine::Component)

 public:
  engine::Ref<Corvane::SubViewList> offers, upgrades;
  engine::Ref<engine::SceneObject> badge;  // only there while the player can pay for something; may be none

  void Show(const std::vector<std::shared_ptr<ShopOffer>>& forSale,
            const std::vector<Corvane::Idle::Upgradable*>& upgradables);

  void OnEnable() override;

 private:
  engine::Routine RefreshBadge();
  bool CanPay() const;

  std::vector<std::shared_ptr<ShopOffer>> offers_;
  std::vector<engine::Ref<Corvane::Idle::Upgradable>> upgradables_;
};
