#pragma once
#include <string>

#include "engine/reflect/Value.h"
#include "model/values/FieldType.h"

namespace ElbrinExtra::DataArchitecture {

/// A value in authored data, with the kind that it has. The other fields keep what they held.
struct ParamBundle {
  DESCRIBED(ParamBundle)

  FieldType type = FieldType::None;
  engine::Value objC;  // of the kind None: anything, from code only
  engine::Ref<engine::Object> obj;
  engine::Color color{1, 1, 1, 1};
  std::string str;
  std::string num;  // a number of any kind, as text
  bool boo = false;
  glm::vec3 vec{0};  // also for two dimensions

  ParamBundle() = default;
  /// Of the kind that suits the value.
  explicit ParamBundle(const engine::Value& value);

  /// Numbers that cannot be read are 0.
  engine::Value GetValue() const { return GetValue(type); }
  engine::Value GetValue(FieldType kind) const;

  void SwitchToType(const engine::Type& valueType) { type = FieldTypeExt::GetMatchingFieldType(valueType); }
  /// All but the kind.
  void CopyValues(const ParamBundle& from);
  ParamBundle Clone() const { return *this; }
};

}  // namespace ElbrinExtra::DataArchitecture
