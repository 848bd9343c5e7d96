#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "ui/framework/CompoundConditions.h"
#include "ui/framework/IValueTrigger.h"

namespace Corvane {

class SubscriptionGroup;

/// Asks once whether the player wants to join the club, when its conditions hold.
class VipPopupTrigger : public engine::Component, public IValueTrigger {
  DESCRIBED(VipPopupTrigger, engine::Component, IValueTrigger)

 public:
  engine::Ref<SubscriptionGroup> group;
  std::shared_ptr<CompoundConditions> prerequisites = engine::Make<CompoundConditions>();
  engine::WiredEvent<> trigger;

  std::vector<std::string> CategoryNames() const override { return {"shown"}; }
  double GetCategoryValue(int /*category*/) const override { return shown_ ? 1 : 0; }
  std::string GetDescription(int /*category*/, double /*value*/) const override { return {}; }

  void OnWake() override;
  void OnDestroy() override;

 private:
  void MarkShown();
  void OnPrerequisites(ICondition& condition);

  bool shown_ = false;
};

}  // namespace Corvane
