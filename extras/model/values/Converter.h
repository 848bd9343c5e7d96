#pragma once
#include "engine/reflect/Type.h"
#include "engine/reflect/Value.h"

namespace ElbrinExtra::DataArchitecture {

/// Turns a value into another kind. What cannot be turned throws. Halves become the even whole number.
struct Converter {
  DESCRIBED(Converter)

  enum class Type : std::int32_t {
    None = 0,
    Bool = 100,
    NotBool = 101,
    Int = 200,
    Long = 210,
    Float = 300,
    Double = 310,
    String = 700,
    StringUpperCase = 701,
    StringLowerCase = 702,
    VelmarObject = 800,  // nothing for what is no engine object
    Array = 1000         // a list of one for what is no list
  };
  friend DESCRIBED_ENUM(Type, None, Bool, NotBool, Int, Long, Float, Double, String, StringUpperCase,
                        StringLowerCase, VelmarObject, Array);

  Type type = Type::None;

  engine::Value Convert(const engine::Value& from) const;
};

}  // namespace ElbrinExtra::DataArchitecture
