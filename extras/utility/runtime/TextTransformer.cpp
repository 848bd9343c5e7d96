#include "utility/runtime/TextTransformer.h"

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

DESCRIBE(TextTransformer) {
  type.Field<&TextTransformer::content_>("content");
  type.Field<&TextTransformer::format_>("format");
  type.Property<&TextTransformer::Content, &TextTransformer::SetContent>("Content");
  type.Property<&TextTransformer::Format, &TextTransformer::SetFormat>("Format");
  type.Property<&TextTransformer::Result>("Result");
}

void TextTransformer::SetContent(const std::string& content) {
  content_ = content;
  ElbrinExtra::DataArchitecture::IDataHolderUtils::InvokeDataChangedAll(*this);
}

void TextTransformer::SetFormat(const std::string& format) {
  format_ = format;
  ElbrinExtra::DataArchitecture::IDataHolderUtils::InvokeDataChangedAll(*this);
}

std::string TextTransformer::Result() const { return engine::Format(format_, content_); }
