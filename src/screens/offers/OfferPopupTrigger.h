#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/CompoundConditions.h"
#include "ui/framework/IValueTrigger.h"

namespace Corvane {

class OfferManager;
class ProductOffer;
namespace Idle {
class World;
}

/// Shows the popup of an offer when it begins, when its time is over, and when the player comes to a world
/// where it runs; each waits for its conditions. Other popups can wait until this one has had its turn.
class OfferPopupTrigger : public engine::Component, public IValueTrigger {
  DESCRIBED(OfferPopupTrigger, engine::Component, IValueTrigger)

 public:
  /// While this holds, every second visit to the main world passes without what still runs.
  std::shared_ptr<CompoundConditions> vipCondition = engine::Make<CompoundConditions>();
  std::shared_ptr<CompoundConditions> popupConditions = engine::Make<CompoundConditions>();

  Idle::World* World() const { return world_.Get(); }
  ProductOffer* PriorOffer() const { return priorOffer_.Get(); }
  bool ShouldTriggerPopup() const { return shouldTriggerPopup_; }

  void OnWorldSet(Idle::World* world);
  void ManualTrigger(float delay);
  void TriggerNext();
  void ChangePriorOffer(ProductOffer* offer) { priorOffer_ = offer; }
  void ShowPopup();
  void LogConditions() const { popupConditions->Log(); }

  std::vector<std::string> CategoryNames() const override { return {"trigger-next"}; }
  double GetCategoryValue(int category) const override { return category == 0 && triggerNext_ ? 1 : 0; }

  void OnDestroy() override { TearDown(); }

 private:
  OfferManager* Manager() const;
  void Setup();
  void TearDown();
  void ShowNowOrLater();
  void OnNotice(ProductOffer* offer, bool shouldShow);
  void OnConditionsChanged(ICondition& condition);

  engine::Ref<Idle::World> world_;
  engine::Ref<ProductOffer> priorOffer_;
  bool shouldTriggerPopup_ = false, triggerNext_ = false;
  engine::RoutineHandle entry_;
};

}  // namespace Corvane
