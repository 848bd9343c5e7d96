#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/reflect/Value.h"

namespace Corvane {

/// What becomes of a value on its way into the user interface. Numbers are made from the value's text, so
/// that 3.5 is no whole number.
struct DataConverter {
  DESCRIBED(DataConverter)

  enum class Type : int {
    None,
    String,
    Int,
    Long,
    Float,
    Double,
    Bool,
    NotBool,
    LowerCaseString,
    UpperCaseString,
    CapitalizedString  // the text as it is
  };
  friend DESCRIBED_ENUM(Type, None, String, Int, Long, Float, Double, Bool, NotBool, LowerCaseString,
                        UpperCaseString, CapitalizedString);

  Type type = Type::None;
  std::string format = "{0}";  // of texts
  double defaultValue = 0;     // for what is no number

  engine::Value Convert(const engine::Value& data) const { return Convert(data, type); }
  engine::Value Convert(const engine::Value& data, Type to) const;
  DataConverter Clone() const { return *this; }
};

}  // namespace Corvane
