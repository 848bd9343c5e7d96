#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "ui/framework/CompoundConditions.h"
#include "ui/framework/IValueTrigger.h"

namespace Corvane {

/// Asks once whether the player wants to do without videos, when its conditions begin to hold.
class NoAdsChinaPopupTrigger : public engine::Component, public IValueTrigger {
  DESCRIBED(NoAdsChinaPopupTrigger, engine::Component, IValueTrigger)

 public:
  std::string productId;
  std::shared_ptr<CompoundConditions> prerequisites = engine::Make<CompoundConditions>();
  engine::WiredEvent<> trigger;

  std::vector<std::string> CategoryNames() const override { return {"shown", "hasBought"}; }
  double GetCategoryValue(int category) const override;

  void OnWake() override;
  void OnDestroy() override;

 private:
  bool IsForSale() const;
  void OnPrerequisites(ICondition& condition);

  bool shown_ = false;
};

}  // namespace Corvane
