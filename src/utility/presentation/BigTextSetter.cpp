#include "utility/presentation/BigTextSetter.h"

#include <algorithm>

#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

DESCRIBE(BigTextSetter) {
  type.Field<&BigTextSetter::format_>("format");
  type.Field<&BigTextSetter::defaultStr>("defaultStr");
  type.Field<&BigTextSetter::replaceBracket>("replaceBracket");
  type.Property<&BigTextSetter::Format, &BigTextSetter::SetFormat>("Format");
  type.Property<&BigTextSetter::Data,
                static_cast<void (BigTextSetter::*)(const engine::Value&)>(&BigTextSetter::SetData)>("Data");
  type.Method<&BigTextSetter::Set>("Set");
  type.Method<&BigTextSetter::ForceText>("ForceText");
}

void BigTextSetter::SetFormat(const std::string& format) {
  format_ = format;
  Set();
}

void BigTextSetter::SetDatas(std::vector<engine::Value> datas) {
  datas_ = std::move(datas);
  Set();
}

void BigTextSetter::Set() {
  std::string text = format_;
  if (replaceBracket) {
    std::replace(text.begin(), text.end(), '[', '{');
    std::replace(text.begin(), text.end(), ']', '}');
  }
  if (!datas_.empty()) {
    text = engine::FormatAll(text, std::vector<engine::FormatArgument>(datas_.begin(), datas_.end()));
  } else if (!defaultStr.empty()) {
    text = engine::Format(text, defaultStr);
  }
  ForceText(text);
}

void BigTextSetter::ForceText(const std::string& s) {
  if (engine::Text* target = TargetComponent()) target->SetText(s);
}

engine::Text* BigTextSetter::TargetComponent() {
  if (!targetComponent_) targetComponent_ = GetTarget();
  return targetComponent_.Get();
}

engine::Text* BigTextSetter::GetTarget() const { return Owner().Get<engine::Text>(); }
