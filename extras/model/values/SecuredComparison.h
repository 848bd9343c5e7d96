#pragma once
#include <stdexcept>

#include "engine/reflect/Value.h"
#include "model/values/SecuredNumber.h"

// How a secured number compares with whatever a member can hold.

/// Only a value of the very same type can be equal.
template <class Self, class N> bool Equals(const SecuredNumber<Self, N>& number, const engine::Value& other) {
  const auto* boxed = other.As<engine::StructValue>();
  return boxed && boxed->type == &engine::TypeOf<Self>() &&
         number.Equals(*static_cast<const Self*>(boxed->data.get()));
}

/// With a plain number of its kind. It stands behind nothing; all else throws.
template <class Self, class N>
int CompareTo(const SecuredNumber<Self, N>& number, const engine::Value& other) {
  if (other.IsNothing()) return 1;
  if (const N* plain = other.As<N>()) return number.CompareTo(Self(*plain));
  throw std::invalid_argument("A number can't be compared with " + other.GetType()->FullName());
}
