#pragma once
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/reflect/Describe.h"

// What described types and their objects have, by name and by kind.
namespace ReflectionUtils {

inline constexpr std::int32_t CommonBindings = 52;  // members of objects, public or not

// ---- names of members. With `covariance` the member's type is `fieldType` or derives from it; without, the
// member can take a `fieldType`.

std::vector<std::string> GetFields(const engine::Type& type, const engine::Type& fieldType,
                                   bool includeNonPublic, bool covariance);
std::vector<std::string> GetInstanceFields(const engine::Type& type, const engine::Type& fieldType,
                                           bool includeNonPublic, bool covariance);
std::vector<std::string> GetProperties(const engine::Type& type, const engine::Type& propertyType,
                                       bool includeNonPublic, bool covariance, bool canWrite);
std::vector<std::string> GetInstanceProperties(const engine::Type& type, const engine::Type& propertyType,
                                               bool includeNonPublic, bool covariance, bool canWrite);
/// Fields, then properties.
std::vector<std::string> GetInstanceMembers(const engine::Type& type, const engine::Type& memberType,
                                            bool includeNonPublic, bool covariance, bool canWrite);

/// Methods without parameters, of any result or of one that is a `returnType`.
std::vector<std::string> GetInstanceMethods(const engine::Type& type, bool includeNonPublic);
std::vector<std::string> GetInstanceMethods(const engine::Type& type, const engine::Type& returnType,
                                            bool includeNonPublic);
/// Those with one parameter, which is a `parameterType`.
std::vector<std::string> GetInstanceMethodsWithParameter(const engine::Type& type,
                                                         const engine::Type& parameterType,
                                                         bool includeNonPublic);

/// The values of its own public static texts. When two are equal there is an error in the log, and no result.
std::vector<std::string> GetStaticStringFieldValues(const engine::Type& type);

// ---- members of an object by name. An unknown one throws, unless stated otherwise.

engine::Value GetFieldValue(const engine::Value& object, std::string_view field);
void SetFieldValue(const engine::Value& object, std::string_view field, const engine::Value& value);
engine::Value CallMethod(const engine::Value& object, std::string_view method,
                         std::span<const engine::Value> data);
/// For properties the case of letters does not count. Nothing for an unknown name.
engine::Value GetFieldOrPropertyValue(const engine::Value& source, std::string_view name);
/// One element of the list in that member.
engine::Value GetFieldOrPropertyValue(const engine::Value& source, std::string_view name, std::size_t index);

// ---- attributes, and what files hold

std::vector<engine::Accessor> GetInstanceFieldInfos(const engine::Type& type);
std::vector<engine::Accessor> GetInstancePropertyInfos(const engine::Type& type);

namespace detail {
template <class A>
std::vector<std::pair<engine::Accessor, const A*>> WithAttribute(
    const std::vector<engine::Accessor>& members) {
  std::vector<std::pair<engine::Accessor, const A*>> found;
  for (const engine::Accessor& member : members) {
    if (const A* attribute = member->Get<A>()) found.emplace_back(member, attribute);
  }
  return found;
}
std::vector<engine::Object*> ObjectsIn(const engine::Accessor& field, const engine::Object& target);
}  // namespace detail

/// The members that carry an A, each with the first of them.
template <class A> auto GetInstanceAttributedFields(const engine::Type& type) {
  return detail::WithAttribute<A>(GetInstanceFieldInfos(type));
}
template <class A> auto GetInstanceAttributedProperties(const engine::Type& type) {
  return detail::WithAttribute<A>(GetInstancePropertyInfos(type));
}

/// The fields that files hold and that are declared as a `fieldType`, or as a list of them.
std::vector<engine::Accessor> GetSerializedFieldInfos(const engine::Type& type,
                                                      const engine::Type& fieldType);

/// The T in those fields of an object, without nulls.
template <class T> std::vector<T*> GetSerializedFields(const engine::Object& target) {
  std::vector<T*> found;
  for (const engine::Accessor& field :
       GetSerializedFieldInfos(*engine::See(target).type, engine::TypeOf<T>())) {
    for (engine::Object* object : detail::ObjectsIn(field, target)) {
      if (T* one = dynamic_cast<T*>(object)) found.push_back(one);
    }
  }
  return found;
}

// ---- classes made from a template, such as LifeCycleView<Order>

/// The type itself or the nearest base class that is made from that template; null for none.
template <template <class...> class Template> const engine::Type* GetGenericType(const engine::Type& type) {
  const engine::Type* base = &type;
  while (base && !base->IsMadeFrom<Template>()) base = base->BaseClass();
  return base;
}
template <template <class...> class Template> bool IsOfGenericType(const engine::Type& type) {
  return GetGenericType<Template>(type) != nullptr;
}
template <template <class...> class Template>
std::vector<const engine::Type*> GetGenericArguments(const engine::Type& type) {
  const engine::Type* made = GetGenericType<Template>(type);
  return made ? made->Arguments() : std::vector<const engine::Type*>();
}
template <template <class...> class Template>
const engine::Type* GetGenericArgument(const engine::Type& type) {
  const auto arguments = GetGenericArguments<Template>(type);
  return arguments.empty() ? nullptr : arguments.front();
}

// ---- the types of the game, without nested ones and those that serve tests, tools and stored forms

using Types = std::vector<const engine::Type*>;
Types GetAllTypes();
Types GetAllTypes(const engine::Type& baseType);
Types GetDerived(const engine::Type& baseType, bool includeAbstract);
template <class Base> Types GetAllTypes(bool includeAbstract) {
  return GetDerived(engine::TypeOf<Base>(), includeAbstract);
}
/// By the full name; null for an unknown one.
const engine::Type* GetType(std::string_view name);

// A type derives from itself, too.
inline bool IsDerivedFrom(const engine::Type& type, const engine::Type& baseType) {
  return type.Is(baseType);
}
inline bool IsBasedFrom(const engine::Type& type, const engine::Type& derivedType) {
  return derivedType.Is(type);
}

}  // namespace ReflectionUtils

/// The same without the exceptions: every described type.
namespace ElbrinExtra::TypeUtils {

/// A part of the program, and the types that it describes.
struct Assembly {
  std::string name;
  std::vector<const engine::Type*> types;
};
/// The engine, then the game.
const std::vector<Assembly>& GetAllAssemblies();
/// By the full name; null for an unknown one.
const engine::Type* GetType(std::string_view name);
std::vector<const engine::Type*> GetAllTypes();
std::vector<const engine::Type*> GetSubTypes(const engine::Type& t);
template <class T> std::vector<const engine::Type*> GetSubTypes() { return GetSubTypes(engine::TypeOf<T>()); }

}  // namespace ElbrinExtra::TypeUtils
