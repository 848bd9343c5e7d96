#pragma once
#include "app/assets/AssetSelector.h"
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

namespace engine {
class Sprite;
}
namespace Corvane {

class OfferManager;
class ProductOffer;
namespace Idle {
class World;
}

/// The offer that the yard has a button for. A view of the current world tells it which world that is.
class OfferButton : public engine::Component, public IDataProvider {
  DESCRIBED(OfferButton, engine::Component, IDataProvider)

 public:
  AssetSelector sprite;  // unless the offer has its own

  Idle::World* World() const { return world_.Get(); }
  OfferManager* Manager() const;
  ProductOffer* PriorOffer() const { return priorOffer_.Get(); }  // or null
  bool HasOffer() const { return PriorOffer(); }
  bool LastChance() const;
  double Remaining() const;  // seconds
  engine::Sprite* Sprite() const;

  void OnWorldSet(Idle::World* world);
  void ShowPopup() const;
  void TriggerChangedAll() { TriggerChanged(255); }

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  const std::vector<std::string>& BindingFilters() const override;

  void OnDestroy() override { Listen(false); }

 private:
  void Listen(bool listen);
  void OnNotice(ProductOffer* offer);
  void OnTimer(ProductOffer& /*offer*/) { TriggerChanged(2); }

  engine::Ref<Idle::World> world_;
  engine::Ref<ProductOffer> priorOffer_;
};

}  // namespace Corvane
