#pragma once
#include <vector>

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Corvane {

/// For whoever looks into bindings: it logs what it gets.
class Aggregator : public engine::Component {
  DESCRIBED(Aggregator, engine::Component)

 public:
  std::int32_t value = 0;

  /// Of the whole numbers among them; without any, of the floats; else of the doubles.
  void Sum(const std::vector<engine::Value>& values);
  /// They are drawn at `value` among all others.
  void SetQueue(const std::vector<engine::Ref<engine::Material>>& values);
};

}  // namespace Corvane
