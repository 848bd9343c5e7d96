#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/reflect/Value.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace Corvane {

/// Collects lines in the label of its object.
class TextConcat : public engine::Component {
  DESCRIBED(TextConcat, engine::Component)

 public:
  std::string separator = "\n";

  /// Begins anew with this.
  void Clear(const engine::Value& data);
  void Append(const std::string& text);

 private:
  engine::Text& Label();
  engine::Ref<engine::Text> text_;
};

}  // namespace Corvane
