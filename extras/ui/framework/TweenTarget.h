#pragma once
#include <string>

#include "engine/object/Object.h"
#include "ui/framework/PrimitiveData.h"

namespace Corvane {

/// A member that could be led to a constant. Nothing does so yet.
struct TweenTarget {
  DESCRIBED(TweenTarget)

  engine::Ref<engine::Object> target;
  std::string member;

  void Apply(const PrimitiveData& /*value*/) {}
};

}  // namespace Corvane
