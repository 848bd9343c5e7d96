#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/reflect/Value.h"

namespace Corvane {

/// A constant that a designer chose, of one of several kinds. Files write a plain text for one of kind Text.
class BindingData {
  DESCRIBED(BindingData)

 public:
  enum class Kind : int { Text, Asset, Float, Vector2, Vector3, Vector4, Color, Bool, Int, AssetRef };
  friend DESCRIBED_ENUM(Kind, Text, Asset, Float, Vector2, Vector3, Vector4, Color, Bool, Int, AssetRef);

  Kind kind = Kind::Text;
  std::string text;  // numbers as digits, vectors and colours as 1|0.5|-2, true as 1, an AssetRef as its id
  engine::Ref<engine::Object> asset;  // of kind Asset

  BindingData() = default;
  BindingData(std::string text) : text(std::move(text)) {}  // NOLINT: files write just that
  explicit operator std::string() const { return text; }

  // The text as something else; 0 or false for what cannot be read.
  std::int32_t IntValue() const;
  float FloatValue() const;
  bool BoolValue() const { return text == "1"; }
  glm::vec2 Vector2Value() const;
  glm::vec3 Vector3Value() const;
  glm::vec4 Vector4Value() const;
  engine::Color ColorValue() const;

  engine::Value Value() const;
  /// Throws when the kind is a vector, a colour or a bool and the value is none.
  void SetValue(const engine::Value& value);

  BindingData Clone() const { return *this; }
  void CopyFrom(const BindingData& other) { *this = other; }
};

}  // namespace Corvane
