#include "utility/presentation/TextBuilderOverrider.h"

#include "engine/reflect/Describe.h"
#include "utility/core/ColorUtils.h"
#include "utility/presentation/TextBuilder.h"

DESCRIBE(TextBuilderOverrider::ConfigBase) {
  type.Field<&TextBuilderOverrider::ConfigBase::useOverrideColor>("useOverrideColor");
  type.Field<&TextBuilderOverrider::ConfigBase::overrideColor>("overrideColor");
}
DESCRIBE(TextBuilderOverrider) {
  type.Field<&TextBuilderOverrider::config>("config");
  type.Property<&TextBuilderOverrider::UseOverrideColor, &TextBuilderOverrider::SetUseOverrideColor>(
      "UseOverrideColor");
  type.Property<&TextBuilderOverrider::OverrideColor, &TextBuilderOverrider::SetOverrideColor>(
      "OverrideColor");
}

const std::vector<engine::Ref<TextBuilder_V1>>& TextBuilderOverrider::Builders() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, builders_, true);
}

void TextBuilderOverrider::SetUseOverrideColor(bool use) {
  config.useOverrideColor = use;
  InvokeChangedAndUpdateBuilders();
}

void TextBuilderOverrider::SetOverrideColor(engine::Color color) {
  config.overrideColor = color;
  InvokeChangedAndUpdateBuilders();
}

std::string TextBuilderOverrider::ProcessText(const std::string& text) const {
  return config.useOverrideColor ? ElbrinExtra::ColorUtils::ColoredText(text, config.overrideColor) : text;
}

void TextBuilderOverrider::InvokeChangedAndUpdateBuilders() {
  ElbrinExtra::DataArchitecture::IDataHolderUtils::InvokeDataChangedAll(*this);
  for (const engine::Ref<TextBuilder_V1> builder : Builders())
    if (builder && builder->IsActiveAndEnabled() && builder->config.useOverriders)
      builder->OnOverriderChanged();
}
