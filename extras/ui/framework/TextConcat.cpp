#include "ui/framework/TextConcat.h"

#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace Corvane {

DESCRIBE(TextConcat) {
  type.Field<&TextConcat::separator>("separator");
  type.Method<&TextConcat::Clear>("Clear");
  type.Method<&TextConcat::Append>("Append");
}

engine::Text& TextConcat::Label() {
  if (!text_) text_ = Owner().Get<engine::Text>();
  return *text_;
}

void TextConcat::Clear(const engine::Value& data) { Label().SetText(data.ToString()); }

void TextConcat::Append(const std::string& text) {
  const std::string& before = Label().GetText();
  Label().SetText(before + (before.empty() ? "" : separator) + text);
}

}  // namespace Corvane
