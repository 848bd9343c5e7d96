#pragma once
#include <cstddef>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/object/Object.h"

// Types that know their members by name. In the header:
//
//   class Forest : public engine::Component, public IUpdatee {
//     DESCRIBED(Forest, engine::Component, IUpdatee)
//    public: ...
//   };
//   enum class Side { Left, Right = 5 };
//   DESCRIBED_ENUM(Side, Left, Right)
//
// and in the .cpp file, with "engine/reflect/Describe.h":
//
//   DESCRIBE(Forest) {
//     type.Field<&Forest::capacity>("capacity");
//     type.Property<&Forest::MaturedRatio>("MaturedRatio");
//     type.Method<&Forest::Unlock>("Unlock");
//   }
//
// A class template is described inside:
//
//   template <class T> struct Range {
//     DESCRIBED_TEMPLATE(Range) { type.template Field<&Range::min>("min"); }
//     T min{};
//   };

namespace engine {

class MemberList;
class Value;
struct Accessor;
struct Member;
struct PlainForm;
struct TypeBody;
struct Upcast;
struct ValueAccess;
template <class T> class TypeBuilder;

enum class ValueKind : std::uint8_t {
  Nothing,
  Bool,
  Int,
  Long,
  Float,
  Double,
  Text,
  Vector2,
  Vector3,
  Vector4,
  IntVector2,
  IntVector3,
  Rotation,
  Color,
  Enum,
  Object,  // an engine object, or an interface of one, that somebody else owns
  Shared,  // an object or struct that its holders own together
  Struct,
  List,
  Dictionary,
  Optional,
  Wired,  // an event with calls that files can name
  TypeName,
  Any
};

struct EnumEntry {
  std::string name;
  std::int64_t number;
};

/// A class, an enumeration, or any other type that a member can have. There is one of each.
class Type {
 public:
  /// Namespaces with dots, a class nested in a described one after a "+".
  const std::string& FullName() const;
  const std::string& ShortName() const;
  ValueKind Kind() const { return kind_; }
  bool IsAbstract() const { return isAbstract_; }
  bool IsInterface() const { return isAbstract_ && !isObject_; }
  /// Of a list's elements, a dictionary's values, an optional value; otherwise null.
  const Type* Element() const;
  /// How its values are stored; null for engine objects.
  const ValueAccess* Access() const { return access_; }

  struct Base;
  /// The base class and interfaces, as the description names them.
  const std::vector<Base>& Bases() const;
  const Type* BaseClass() const;
  bool Is(const Type& base) const;
  /// The address of that part of `object` which is a `base`; null when it has none.
  void* Cast(void* object, const Type& base) const;

  /// Whether it is a class made from that template; `Arguments` are what stands between its brackets.
  template <template <class...> class T> bool IsMadeFrom() const;
  const std::vector<const Type*>& Arguments() const;

  /// Its own, in the order of the description.
  const std::vector<std::unique_ptr<Member>>& Members() const;
  /// Those of its bases, then its own.
  std::vector<Accessor> AllMembers() const;
  /// A field, else a property, else a method; the class itself before its bases. A name that several methods
  /// share finds nothing.
  Accessor Find(std::string_view name, bool withPrivateOfBases = false) const;
  /// What files hold and copies take, that of bases first.
  const std::vector<Accessor>& Stored() const;

  const std::vector<EnumEntry>& EnumEntries() const;
  bool IsFlags() const;
  /// Flags are joined with ", "; a number without a name is written as digits.
  std::string NameOf(std::int64_t number) const;
  std::optional<std::int64_t> NumberOf(std::string_view name) const;

  /// The plain number or text for which a struct stands, if it does.
  const PlainForm* Plain() const;

  /// A new engine object that nobody owns yet; null for a type that cannot be made.
  Object* Create() const { return create_ ? create_() : nullptr; }

  /// A described class, by its full name or as much of the end of that as is unique. Null for an unknown or
  /// ambiguous name; then `why` says it.
  static const Type* Named(std::string_view name, std::string* why = nullptr);
  /// All described classes, by full name.
  static const std::vector<const Type*>& All();

 private:
  friend struct TypeAccess;
  friend struct TypeBody;
  constexpr Type() = default;
  TypeBody& Body() const;

  const std::type_info* info_ = nullptr;
  ValueKind kind_ = ValueKind::Nothing;
  bool isAbstract_ = false, isObject_ = false;
  const ValueAccess* access_ = nullptr;
  void (*describe_)(MemberList&) = nullptr;
  Object* (*create_)() = nullptr;
  const void* template_ = nullptr;
  mutable TypeBody* body_ = nullptr;  // made when it is first needed, and kept
};

/// An object as its class at run time describes it.
Seen See(const Object& object);

// ---- behind the macros

template <class... B> struct BaseList {};

/// Makes a type known by name, from before main.
struct Registration {
  explicit Registration(const Type& type);
  const Type& type;
  const Registration* next;
};

/// The description of a class that has none inside.
template <class T> struct DescriptionOf {};

struct TypeAccess {
  template <class T> static constexpr bool DescribesItself() {
    if constexpr (requires { typename T::DescribedClass; }) {
      return std::is_same_v<typename T::DescribedClass, T>;  // not only its base
    } else {
      return false;
    }
  }
  template <class T> static constexpr bool IsDescribed() {
    return DescribesItself<T>() || requires { typename DescriptionOf<T>::DescribedBases; };
  }
  template <class T> static const Type& Of() {
    if constexpr (DescribesItself<T>()) {
      return T::TypeObject();
    } else {
      return DescriptionOf<T>::TypeObject();
    }
  }

  static const std::type_info& Info(const Type& type) { return *type.info_; }

  // In Describe.h:
  template <class T> static constexpr Type Make();
  template <class T> static void Describe(MemberList& list);

  static const Type& MakeEnum(const std::type_info& info, std::string_view names, const void* values,
                              std::size_t valueSize, bool isFlags);
};

template <class T> const Type& UndescribedTypeOf();  // in Describe.h

template <class T> const Type& TypeOf() {
  if constexpr (std::is_enum_v<T>) {
    static_assert(
        requires { TypeOfEnum(T()); }, "describe the enumeration with DESCRIBED_ENUM");
    return TypeOfEnum(T());
  } else if constexpr (TypeAccess::IsDescribed<T>()) {
    return TypeAccess::Of<T>();
  } else {
    return UndescribedTypeOf<T>();
  }
}

template <class E> std::string EnumName(E value) {
  return TypeOf<E>().NameOf(static_cast<std::int64_t>(value));
}
template <class E> std::optional<E> EnumValueOf(std::string_view name) {
  const auto number = TypeOf<E>().NumberOf(name);
  return number ? std::optional<E>(static_cast<E>(*number)) : std::nullopt;
}

namespace detail {
template <class E>
const Type& EnumType(std::string_view names, std::initializer_list<E> values, bool isFlags) {
  return TypeAccess::MakeEnum(typeid(E), names, values.begin(), sizeof(E), isFlags);
}
}  // namespace detail

}  // namespace engine

/// In a class or struct, first of all: its name, its base class, its interfaces.
#define DESCRIBED(Class, ...)                        \
  ENGINE_DESCRIBED(Class, __VA_ARGS__)               \
  static const ::engine::Type& TypeObject();         \
  static const ::engine::Registration kRegistration; \
  static void DescribeMembers(::engine::TypeBuilder<Class>& type);

/// The same in a class template; the description follows at once.
#define DESCRIBED_TEMPLATE(Class, ...)                                                       \
  ENGINE_DESCRIBED(Class, __VA_ARGS__)                                                       \
  static const ::engine::Type& TypeObject() { return ::engine::UndescribedTypeOf<Class>(); } \
  static void DescribeMembers([[maybe_unused]] ::engine::TypeBuilder<Class>& type)

#define ENGINE_DESCRIBED(Class, ...)                      \
  friend struct ::engine::TypeAccess;                     \
  using DescribedClass = Class;                           \
  using DescribedBases = ::engine::BaseList<__VA_ARGS__>; \
  ::engine::Seen SeenAs() const { return {this, &TypeObject()}; }

/// Below a class that cannot include this file, outside every namespace.
#define DESCRIBED_FROM_OUTSIDE(Class, ...)                           \
  template <> struct engine::DescriptionOf<Class> {                  \
    using DescribedBases = ::engine::BaseList<__VA_ARGS__>;          \
    static const ::engine::Type& TypeObject();                       \
    static void DescribeMembers(::engine::TypeBuilder<Class>& type); \
    static const ::engine::Registration kRegistration;               \
  };

/// Below an enumeration: its name, then its values in order. Inside a class put `friend` before it.
#define DESCRIBED_ENUM(Enum, ...) ENGINE_ENUM(Enum, false, #__VA_ARGS__, __VA_ARGS__)
/// The same for one whose values are combined.
#define DESCRIBED_FLAGS(Enum, ...) ENGINE_ENUM(Enum, true, #__VA_ARGS__, __VA_ARGS__)
#define ENGINE_ENUM(Enum, isFlags, names, ...)                                                           \
  inline const ::engine::Type& TypeOfEnum(Enum) {                                                        \
    using enum Enum;                                                                                     \
    static const ::engine::Type& type = ::engine::detail::EnumType<Enum>(names, {__VA_ARGS__}, isFlags); \
    return type;                                                                                         \
  }

// The classes below this library that members can hold or lead to.

namespace engine {
class Component;
class SceneObject;
struct Bounds;
struct Curve;
struct CurveKey;
struct DateTime;
struct Gradient;
struct Rect;
struct RectInt;
struct TimeSpan;
}  // namespace engine

DESCRIBED_FROM_OUTSIDE(engine::Object)
DESCRIBED_FROM_OUTSIDE(engine::SceneObject, engine::Object)
DESCRIBED_FROM_OUTSIDE(engine::Component, engine::Object)
DESCRIBED_FROM_OUTSIDE(engine::Bounds)
DESCRIBED_FROM_OUTSIDE(engine::Curve)
DESCRIBED_FROM_OUTSIDE(engine::CurveKey)
DESCRIBED_FROM_OUTSIDE(engine::DateTime)
DESCRIBED_FROM_OUTSIDE(engine::Gradient)
DESCRIBED_FROM_OUTSIDE(engine::Rect)
DESCRIBED_FROM_OUTSIDE(engine::RectInt)
DESCRIBED_FROM_OUTSIDE(engine::TimeSpan)
