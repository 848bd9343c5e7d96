#pragma once
#include <string>
#include <vector>

#include "engine/reflect/Describe.h"
#include "utility/runtime/MemberLists.h"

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

/// Whether its value can be had without anything else.
inline bool IsPropertyNiceToRead(const engine::Member& prop) { return prop.parameters.empty(); }

/// "<int,text> - float": what goes in, and what comes out if anything does.
std::string _GetParamsAndReturnString(const std::vector<const engine::Type*>& types,
                                      const engine::Type* returnType, bool fullName);
std::string GetParamsAndReturnString(const engine::Member& mi, bool fullName);
/// Of an event, or of another class that is made from a template.
std::string GetParamsAndReturnString(const engine::Type* type, bool fullName);

}  // namespace ElbrinExtra::ReflectionUtils
