#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "model/values/ReflectionTarget.h"
#include "utility/core/LogicOperatorType.h"
#include "utility/runtime/TypedEvents.h"

/// Makes one truth of several members of any objects.
class BoolsCombiner : public engine::Component {
  DESCRIBED(BoolsCombiner, engine::Component)

 public:
  bool combineOnEnable = false;
  bool defaultValue = false;  // when no member gives a truth
  ElbrinExtra::LogicOperatorType combine{};
  std::vector<ElbrinExtra::DataArchitecture::ReflectionTarget> targets;
  BoolEvent onCombine;

  bool IsTrue() const;
  void Combine() { onCombine(IsTrue()); }
  void OnEnable() override;
};
