#pragma once
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/reflect/Describe.h"
#include "engine/reflect/WiredEvent.h"
#include "utility/runtime/MemberLists.h"
#include "utility/runtime/MemberMarks.h"

// What described types and their members are, as texts.

namespace ReflectionUtils {

/// "int Grow(int)": descriptions don't keep the names of parameters.
std::string GetMethodSignature(const engine::Member& mi);

// One text for each member of the type, whoever may use it.
std::vector<std::string> Methods(const engine::Type& type);
std::vector<std::string> Properties(const engine::Type& type);  // "Leaves (int, setter=True)"
std::vector<std::string> Fields(const engine::Type& type);      // "color (text, static=False, public=True)"

/// The names of the methods without parameters.
std::vector<std::string> GetNoParameterInstanceMethods(const engine::Type& type, bool includeNonPublic);

/// The names of the fields of a K that are a T; with `inherit` also of those that derive from it.
template <class T, class K> std::vector<std::string> GetInstanceFields(bool includeNonPublic, bool inherit) {
  const engine::Type& wanted = engine::TypeOf<T>();
  std::vector<std::string> names;
  for (const engine::Accessor& field : ElbrinExtra::ReflectionUtils::GetAllFields(
           &engine::TypeOf<K>(), includeNonPublic ? 4 | 16 | 32 : 4 | 16, false)) {
    const engine::Type& type = *field->ValueType();
    if (&type == &wanted || (inherit && type.Is(wanted))) names.emplace_back(field->name);
  }
  return names;
}

}  // namespace ReflectionUtils

namespace ElbrinExtra::ReflectionUtils {

/// Whether its value can be had without anything else, and is still of use.
inline bool IsPropertyNiceToRead(const engine::Member& prop) {
  return prop.parameters.empty() && !prop.Get<ObsoleteAttribute>();
}

/// A method that needs no arguments throws when it is given some.
inline engine::Value GetMemberInfoValue(const engine::Accessor& member, const engine::Value& target,
                                        std::span<const engine::Value> paramss) {
  const bool isCall = member && member->kind == engine::Member::Method && member->parameters.empty();
  return isCall ? member.Call(target, paramss) : GetMemberInfoValue(member, target);
}

/// "<int,text> - float": what goes in, and what comes out if anything does.
std::string _GetParamsAndReturnString(const std::vector<const engine::Type*>& types,
                                      const engine::Type* returnType, bool fullName);
std::string GetParamsAndReturnString(const engine::Member& mi, bool fullName);
/// Of a class that is made from a template, or derived from one.
std::string GetParamsAndReturnString(const engine::Type* type, bool fullName);
template <class... A>
std::string GetParamsAndReturnString(const engine::WiredEvent<A...>& /*ueb*/, bool fullName) {
  return GetParamsAndReturnString(&engine::TypeOf<engine::WiredEvent<A...>>(), fullName);
}
template <class R, class... A>
std::string GetParamsAndReturnString(const std::function<R(A...)>& /*del*/, bool fullName) {
  const engine::Type* result = nullptr;
  if constexpr (!std::is_void_v<R>) result = &engine::TypeOf<std::remove_cvref_t<R>>();
  return _GetParamsAndReturnString({&engine::TypeOf<std::remove_cvref_t<A>>()...}, result, fullName);
}

}  // namespace ElbrinExtra::ReflectionUtils
