#include "ui/framework/switches/SimpleBranch.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(SimpleBranch) {
  type.Field<&SimpleBranch::condition>("condition");
  type.Field<&SimpleBranch::target>("target");
  type.Field<&SimpleBranch::text>("text");
  type.Field<&SimpleBranch::defaultText>("defaultText");
  type.Property<&SimpleBranch::Text, &SimpleBranch::SetText>("Text");
  type.Property<&SimpleBranch::DefaultText, &SimpleBranch::SetDefaultText>("DefaultText");
  type.Method<&SimpleBranch::Bind>("Bind");
}

void SimpleBranch::Bind() {
  if (!std::exchange(initialized_, true)) {
    condition.Setup();
    target.Setup();
  }
  target.SetValue(condition.GetValue() == engine::Value(true) ? text : DefaultText());
}

void SimpleBranch::SetText(const std::string& value) {
  text = value;
  Bind();
}

void SimpleBranch::SetDefaultText(const std::string& value) {
  defaultOverride_ = value;
  Bind();
}

}  // namespace Corvane
