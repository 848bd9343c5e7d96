#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "ui/framework/CompoundConditions.h"

namespace Corvane {

/// Lets its object be seen, be touched and take up room only while its conditions hold. Without any it is
/// seen.
class Visibility : public engine::Component {
  DESCRIBED(Visibility, engine::Component)

 public:
  std::shared_ptr<CompoundConditions> conditions = engine::Make<CompoundConditions>();
  // What it drives, as far as its object has them.
  bool applyCanvasGroup = true;
  bool applyLayoutElement = true;
  bool applyOnEnable = true;
  engine::WiredEvent<bool> onApplied;

  void Apply(bool visible);

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnConditionChanged(ICondition& condition) { Apply(condition.Meets()); }
};

}  // namespace Corvane
