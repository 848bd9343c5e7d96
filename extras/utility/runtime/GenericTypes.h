#pragma once
#include <algorithm>

#include "engine/reflect/Type.h"

/// Which described classes are made from a template.
namespace ElbrinExtra::ReflectionUtils {

/// Whether it, a base or an interface of it is made from G.
template <template <class...> class G> bool IsAssignableToGenericType(const engine::Type& givenType) {
  return givenType.IsMadeFrom<G>() || std::ranges::any_of(givenType.Bases(), [](const auto& base) {
           return IsAssignableToGenericType<G>(*base.type);
         });
}

/// The first of the class and its bases that is made from any template; null without one.
inline const engine::Type* GetTypeWithGenericArgs(const engine::Type* type) {
  while (type && type->Arguments().empty()) type = type->BaseClass();
  return type;
}

}  // namespace ElbrinExtra::ReflectionUtils
