#pragma once
#include "engine/reflect/Value.h"

namespace engine {

/// The model object that a value holds, for one who keeps it; null when it is no T.
template <class T> std::shared_ptr<T> Shared(const Value& value) {
  const auto* object = value.As<std::shared_ptr<Object>>();
  return object ? std::dynamic_pointer_cast<T>(*object) : nullptr;
}

}  // namespace engine
