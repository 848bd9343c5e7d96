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
  engine::Ref<engine::Text> target, targetTMP;  // both, either or none

  void SetValue(std::int32_t value);
  /// From 0, which is empty, to 3999. Throws for others.
  static std::string ToRoman(std::int32_t number);
};

}  // namespace Tavomir
