#include "utility/runtime/ReflectionUtils.h"

#include <algorithm>
#include <stdexcept>

#include "engine/object/Log.h"
#include "engine/text/Unicode.h"
#include "utility/runtime/MemberLists.h"

using engine::Accessor;
using engine::Member;
using engine::Type;
using engine::Value;
namespace Lists = ElbrinExtra::ReflectionUtils;

namespace {

enum Bindings { kInstance = 4, kStatic = 8, kPublic = 16, kNonPublic = 32, kEverything = 60 };

std::int32_t Flags(std::int32_t whose, bool includeNonPublic) {
  return whose | kPublic | (includeNonPublic ? kNonPublic : 0);
}

template <class F> std::vector<std::string> NamesWhere(const Lists::Members& members, F fits) {
  std::vector<std::string> names;
  for (const Accessor& member : members) {
    if (fits(*member.member)) names.emplace_back(member->name);
  }
  return names;
}

std::vector<std::string> NamesOfType(const Lists::Members& members, const Type& wanted, bool covariance,
                                     bool canWrite) {
  return NamesWhere(members, [&](const Member& member) {
    const Type& type = *member.ValueType();
    return (covariance ? type.Is(wanted) : wanted.Is(type)) && (!canWrite || member.CanWrite());
  });
}

Lists::Members Methods(const Type& type, bool includeNonPublic) {
  return Lists::GetAllMethods(&type, Flags(kInstance, includeNonPublic), false);
}

Accessor FindNamed(const Lists::Members& members, std::string_view name) {
  const auto found = std::find_if(members.begin(), members.end(),
                                  [name](const Accessor& member) { return member->name == name; });
  return found == members.end() ? Accessor() : *found;
}

/// Of the class that the object has at run time.
Accessor Need(const Accessor& member, const Value& object, std::string_view name) {
  if (member) return member;
  const Type* type = object.GetType();
  throw std::invalid_argument((type ? type->FullName() : "nothing") + " has no " + std::string(name));
}

Accessor NeedField(const Value& object, std::string_view name) {
  return Need(FindNamed(Lists::GetAllFields_Cached(object.GetType(), kEverything, false), name), object,
              name);
}

}  // namespace

namespace ReflectionUtils {

std::vector<std::string> GetFields(const Type& type, const Type& fieldType, bool includeNonPublic,
                                   bool covariance) {
  const auto flags = Flags(kInstance | kStatic, includeNonPublic);
  return NamesOfType(Lists::GetAllFields(&type, flags, false), fieldType, covariance, false);
}
std::vector<std::string> GetInstanceFields(const Type& type, const Type& fieldType, bool includeNonPublic,
                                           bool covariance) {
  const auto flags = Flags(kInstance, includeNonPublic);
  return NamesOfType(Lists::GetAllFields(&type, flags, false), fieldType, covariance, false);
}
std::vector<std::string> GetProperties(const Type& type, const Type& propertyType, bool includeNonPublic,
                                       bool covariance, bool canWrite) {
  const auto flags = Flags(kInstance | kStatic, includeNonPublic);
  return NamesOfType(Lists::GetAllProperties(&type, flags, false), propertyType, covariance, canWrite);
}
std::vector<std::string> GetInstanceProperties(const Type& type, const Type& propertyType,
                                               bool includeNonPublic, bool covariance, bool canWrite) {
  const auto flags = Flags(kInstance, includeNonPublic);
  return NamesOfType(Lists::GetAllProperties(&type, flags, false), propertyType, covariance, canWrite);
}
std::vector<std::string> GetInstanceMembers(const Type& type, const Type& memberType, bool includeNonPublic,
                                            bool covariance, bool canWrite) {
  auto names = GetInstanceFields(type, memberType, includeNonPublic, covariance);
  for (auto& name : GetInstanceProperties(type, memberType, includeNonPublic, covariance, canWrite)) {
    names.push_back(std::move(name));
  }
  return names;
}

std::vector<std::string> GetInstanceMethods(const Type& type, bool includeNonPublic) {
  return NamesWhere(Methods(type, includeNonPublic),
                    [](const Member& method) { return method.parameters.empty(); });
}
std::vector<std::string> GetInstanceMethods(const Type& type, const Type& returnType, bool includeNonPublic) {
  return NamesWhere(Methods(type, includeNonPublic), [&returnType](const Member& method) {
    return method.parameters.empty() && method.access && method.ValueType()->Is(returnType);
  });
}
std::vector<std::string> GetInstanceMethodsWithParameter(const Type& type, const Type& parameterType,
                                                         bool includeNonPublic) {
  return NamesWhere(Methods(type, includeNonPublic), [&parameterType](const Member& method) {
    return method.parameters.size() == 1 && method.parameters[0]->type().Is(parameterType);
  });
}

std::vector<std::string> GetStaticStringFieldValues(const Type& type) {
  std::vector<std::string> values;
  for (const Accessor& field : Lists::GetAllFields(&type, kStatic | kPublic, false)) {
    if (field->ValueType() == &engine::TypeOf<std::string>()) values.push_back(field.Get({}).ToString());
  }
  std::string duplicates;
  for (auto value = values.begin(); value != values.end(); ++value) {
    const bool isFirst = std::find(values.begin(), value, *value) == value;
    if (isFirst && std::find(value + 1, values.end(), *value) != values.end()) duplicates += " " + *value;
  }
  if (duplicates.empty()) return values;
  engine::LogError("Duplicate Keys " + duplicates);
  return {};
}

Value GetFieldValue(const Value& object, std::string_view field) {
  return NeedField(object, field).Get(object);
}
void SetFieldValue(const Value& object, std::string_view field, const Value& value) {
  NeedField(object, field).Set(object, value);
}
Value CallMethod(const Value& object, std::string_view method, std::span<const Value> data) {
  const auto& methods = Lists::GetAllMethods_Cached(object.GetType(), kEverything, false);
  return Need(FindNamed(methods, method), object, method).Call(object, data);
}

Value GetFieldOrPropertyValue(const Value& source, std::string_view name) {
  const Type* type = source.GetType();
  if (const Accessor field = FindNamed(Lists::GetAllFields_Cached(type, CommonBindings, false), name)) {
    return field.Get(source);
  }
  const std::string wanted = engine::ToLower(name);
  for (const Accessor& property : Lists::GetAllProperties_Cached(type, CommonBindings, false)) {
    if (engine::ToLower(property->name) == wanted) return property.Get(source);
  }
  return {};
}
Value GetFieldOrPropertyValue(const Value& source, std::string_view name, std::size_t index) {
  const Value value = GetFieldOrPropertyValue(source, name);
  const Value::List* list = value.AsList();
  if (!list) throw std::invalid_argument(std::string(name) + " is no list");
  return list->at(index);
}

std::vector<Accessor> GetInstanceFieldInfos(const Type& type) {
  return Lists::GetAllFields(&type, CommonBindings, false);
}
std::vector<Accessor> GetInstancePropertyInfos(const Type& type) {
  return Lists::GetAllProperties(&type, CommonBindings, false);
}

std::vector<Accessor> GetSerializedFieldInfos(const Type& type, const Type& fieldType) {
  std::vector<Accessor> fields = GetInstanceFieldInfos(type);
  std::erase_if(fields, [&fieldType](const Accessor& field) {
    const Type* element = field->ValueType()->Element();
    return !field->isStored || !(field->ValueType()->Is(fieldType) || (element && element->Is(fieldType)));
  });
  return fields;
}

std::vector<engine::Object*> detail::ObjectsIn(const Accessor& field, const engine::Object& target) {
  const Value value = field.Get(&target);
  if (!value.AsList()) return {value.AsObject()};
  std::vector<engine::Object*> objects;
  for (const Value& element : *value.AsList()) objects.push_back(element.AsObject());
  return objects;
}

Types GetAllTypes() {
  constexpr std::string_view leftOut[] = {"serializ", "json",  "log.", "logging", "test",
                                          "editor",   "debug", "<",    "+"};
  Types types = Type::All();
  std::erase_if(types, [&leftOut](const Type* type) {
    return std::any_of(std::begin(leftOut), std::end(leftOut), [type](std::string_view word) {
      return engine::ContainsIgnoringCase(type->FullName(), word);
    });
  });
  return types;
}
Types GetAllTypes(const Type& baseType) { return GetDerived(baseType, true); }
Types GetDerived(const Type& baseType, bool includeAbstract) {
  Types types = GetAllTypes();
  std::erase_if(types, [&](const Type* type) {
    return !type->Is(baseType) || (type->IsAbstract() && !includeAbstract);
  });
  return types;
}
const Type* GetType(std::string_view name) {
  const Types types = GetAllTypes();
  const auto found =
      std::find_if(types.begin(), types.end(), [name](const Type* type) { return type->FullName() == name; });
  return found == types.end() ? nullptr : *found;
}

}  // namespace ReflectionUtils

namespace ElbrinExtra::TypeUtils {

const std::vector<Assembly>& GetAllAssemblies() {
  static const std::vector<Assembly> all = [] {
    std::vector<Assembly> parts{{"engine", {}}, {"game", {}}};
    for (const Type* type : Type::All()) {
      parts[type->FullName().starts_with("engine.") ? 0 : 1].types.push_back(type);
    }
    return parts;
  }();
  return all;
}

const Type* GetType(std::string_view name) {
  const Type* type = Type::Named(name);
  return type && type->FullName() == name ? type : nullptr;
}
std::vector<const Type*> GetAllTypes() {
  std::vector<const Type*> types;
  for (const Assembly& part : GetAllAssemblies())
    types.insert(types.end(), part.types.begin(), part.types.end());
  return types;
}
std::vector<const Type*> GetSubTypes(const Type& t) {
  std::vector<const Type*> types = GetAllTypes();
  std::erase_if(types, [&t](const Type* type) { return !type->Is(t); });
  return types;
}

}  // namespace ElbrinExtra::TypeUtils
