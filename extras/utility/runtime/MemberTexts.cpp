#include "utility/runtime/MemberTexts.h"

#include "engine/reflect/ValueAccess.h"
#include "engine/text/Format.h"
#include "utility/runtime/GenericTypes.h"
#include "utility/runtime/ReflectionUtils.h"

using engine::Member;
using engine::Type;

namespace {

constexpr std::int32_t kEverything = 4 | 8 | 16 | 32;

std::vector<const Type*> ParametersOf(const Member& method) {
  std::vector<const Type*> types;
  for (const engine::ValueAccess* parameter : method.parameters) types.push_back(&parameter->type());
  return types;
}

std::string JoinNames(const std::vector<const Type*>& types, bool fullName) {
  std::string names;
  for (const Type* type : types) {
    if (!names.empty()) names += ',';
    names += fullName ? type->FullName() : type->ShortName();
  }
  return names;
}

template <class F> std::vector<std::string> TextsOf(const std::vector<engine::Accessor>& members, F text) {
  std::vector<std::string> texts;
  for (const engine::Accessor& member : members) texts.push_back(text(*member.member));
  return texts;
}

}  // namespace

namespace ReflectionUtils {

std::string GetMethodSignature(const Member& mi) {
  const Type* result = mi.ValueType();
  return engine::Format("{0} {1}({2})", result ? result->ShortName() : "void", mi.name,
                        JoinNames(ParametersOf(mi), false));
}

std::vector<std::string> Methods(const Type& type) {
  return TextsOf(ElbrinExtra::ReflectionUtils::GetAllMethods(&type, kEverything, false), GetMethodSignature);
}

std::vector<std::string> Properties(const Type& type) {
  return TextsOf(ElbrinExtra::ReflectionUtils::GetAllProperties(&type, kEverything, false),
                 [](const Member& property) {
                   return engine::Format("{0} ({1}, setter={2})", property.name,
                                         property.ValueType()->FullName(), property.CanWrite());
                 });
}

std::vector<std::string> Fields(const Type& type) {
  return TextsOf(
      ElbrinExtra::ReflectionUtils::GetAllFields(&type, kEverything, false), [](const Member& field) {
        return engine::Format("{0} ({1}, static={2}, public={3})", field.name, field.ValueType()->FullName(),
                              field.isStatic, field.visibility == Member::Public);
      });
}

std::vector<std::string> GetNoParameterInstanceMethods(const Type& type, bool includeNonPublic) {
  return GetInstanceMethods(type, includeNonPublic);
}

}  // namespace ReflectionUtils

namespace ElbrinExtra::ReflectionUtils {

std::string _GetParamsAndReturnString(const std::vector<const Type*>& types, const Type* returnType,
                                      bool fullName) {
  std::string text;
  if (!types.empty()) text = "<" + JoinNames(types, fullName) + ">";
  if (returnType) text += " - " + JoinNames({returnType}, fullName);
  return text;
}

std::string GetParamsAndReturnString(const Member& mi, bool fullName) {
  return _GetParamsAndReturnString(ParametersOf(mi), mi.ValueType(), fullName);
}

std::string GetParamsAndReturnString(const Type* type, bool fullName) {
  const Type* made = GetTypeWithGenericArgs(type);
  return made ? _GetParamsAndReturnString(made->Arguments(), nullptr, fullName) : "";
}

}  // namespace ElbrinExtra::ReflectionUtils
