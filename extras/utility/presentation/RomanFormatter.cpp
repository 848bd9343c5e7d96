#include "utility/presentation/RomanFormatter.h"

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/core/StringUtils.h"

namespace Tavomir {

DESCRIBE(RomanFormatter) {
  type.Field<&RomanFormatter::valueOffset>("valueOffset");
  type.Field<&RomanFormatter::format>("format");
  type.Field<&RomanFormatter::target>("target");
  type.Method<&RomanFormatter::SetValue>("Value");
}

void RomanFormatter::SetValue(std::int32_t value) {
  if (target) target->SetText(engine::Format(format, ElbrinExtra::StringUtils::ToRoman(value + valueOffset)));
}

}  // namespace Tavomir
