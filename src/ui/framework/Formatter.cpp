#include "ui/framework/Formatter.h"

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "ui/framework/T.h"

namespace Corvane {

DESCRIBE(Formatter) {
  type.Field<&Formatter::template_>("template");
  type.Field<&Formatter::param1_>("param1");
  type.Field<&Formatter::param2_>("param2");
  type.Property<&Formatter::Template, &Formatter::SetTemplate>("Template");
  type.Property<&Formatter::Param1, &Formatter::SetParam1>("Param1");
  type.Property<&Formatter::Param2, &Formatter::SetParam2>("Param2");
}
DESCRIBE(TextConnector) {
  type.Field<&TextConnector::param1_>("param1");
  type.Field<&TextConnector::connector_>("connector");
  type.Field<&TextConnector::param2_>("param2");
  type.Field<&TextConnector::connect_>("connect");
  type.Property<&TextConnector::Param1, &TextConnector::SetParam1>("Param1");
  type.Property<&TextConnector::Connector, &TextConnector::SetConnector>("Connector");
  type.Property<&TextConnector::Param2, &TextConnector::SetParam2>("Param2");
  type.Property<&TextConnector::Connect, &TextConnector::SetConnect>("Connect");
}
DESCRIBE(TextFlatten) {
  type.Field<&TextFlatten::removeXml>("removeXml");
  type.Field<&TextFlatten::singleLine>("singleLine");
  type.Field<&TextFlatten::template_>("template");
  type.Property<&TextFlatten::Template, &TextFlatten::SetTemplate>("Template");
}

std::string Formatter::Text() const { return engine::Format(template_, param1_, param2_); }

namespace {

/// What may stand in a tag such as <color=#ff8800>.
bool IsMarkup(char c) {
  return (c >= 'A' && c <= 'z') || (c >= '0' && c <= '9') ||
         std::string_view("#/={}").find(c) != std::string_view::npos;
}

std::string WithoutMarkup(std::string_view text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size(); ++i) {
    std::size_t end = i + 1;
    while (text[i] == '<' && end < text.size() && IsMarkup(text[end])) ++end;
    if (text[i] == '<' && end < text.size() && text[end] == '>') {
      i = end;
    } else {
      plain += text[i];
    }
  }
  return plain;
}

}  // namespace

std::string TextFlatten::Text() const {
  const std::string text = removeXml ? WithoutMarkup(template_) : template_;
  if (!singleLine) return text;
  const std::string space = T::Say("General/White Space");
  std::string line;
  for (const char c : text) c == '\n' ? line += space : line += c;
  return line;
}

}  // namespace Corvane
