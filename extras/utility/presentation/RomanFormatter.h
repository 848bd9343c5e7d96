#pragma once
#include <string>

#include "engine/canvas/Text.h"

namespace Tavomir {

/// Writes numbers as I, II, III, IV.
class RomanFormatter : public engine::Component {
  DESCRIBED(RomanFormatter, engine::Component)

 public:
  std::int32_t valueOffset = 0;  // is added first
  std::string format = "{0}";
  engine::Ref<engine::Text> target;

  void SetValue(std::int32_t value);
};

}  // namespace Tavomir
