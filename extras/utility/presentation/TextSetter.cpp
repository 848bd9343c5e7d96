#include "utility/presentation/TextSetter.h"

DESCRIBE(AbstractTextSetter) {
  type.Field<&AbstractTextSetter::replaceTemplate>("replaceTemplate");
  type.Method<&AbstractTextSetter::OverrideSet>("OverrideSet");
}
DESCRIBE(TextSetter) {}
DESCRIBE(TextSetter_TMP) {}
DESCRIBE(TextSetter_TextMesh) {}

void AbstractTextSetter::SetAll(std::span<const engine::FormatArgument> values) {
  DoSet(values.empty() ? replaceTemplate : engine::FormatAll(replaceTemplate, values));
}
