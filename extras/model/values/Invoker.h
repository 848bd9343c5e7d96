#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "model/values/ParamBundle.h"
#include "model/values/ReflectionTarget.h"

namespace ElbrinExtra::DataArchitecture {

/// Calls a method, or raises a wired event, with values that a designer chose.
class Invoker : public engine::Component {
  DESCRIBED(Invoker, engine::Component)

 public:
  ReflectionTarget target;
  std::vector<ParamBundle> invokeParams;

  engine::Value FinalTarget() const { return target.FinalTarget(); }
  /// Empty when the target is no method.
  engine::Accessor Method() const;
  // Null and nothing when the target is no event.
  const engine::Type* UEventType() const;
  engine::Value UEvent() const;
  std::string TargetInfoName() const;

  /// Throws when the number or the kinds of the values do not suit.
  void Invoke();
};

}  // namespace ElbrinExtra::DataArchitecture
