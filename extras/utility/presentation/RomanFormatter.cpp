#include "utility/presentation/RomanFormatter.h"

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/core/StringUtils.h"

namespace Tavomir {

DESCRIBE(RomanFormatter) {
  type.Field<&RomanFormatter::valueOffset>("valueOffset");
  type.Field<&RomanFormatter::format>("format");
  type.Field<&RomanFormatter::target>("target");
  type.Field<&RomanFormatter::targetTMP>("targetTMP");
  type.Method<&RomanFormatter::SetValue>("Value");
}

void RomanFormatter::SetValue(std::int32_t value) {
  const std::string text = engine::Format(format, ToRoman(value + valueOffset));
  for (const auto& one : {target, targetTMP}) {
    if (one) one->SetText(text);
  }
}

std::string RomanFormatter::ToRoman(std::int32_t number) { return ElbrinExtra::StringUtils::ToRoman(number); }

}  // namespace Tavomir
