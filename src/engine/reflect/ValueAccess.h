/*
 * Builds, at compile time, one table of functions for each C++ type that a member can have, so
 * that code knowing only an address can read, write, copy or make the value there. KindOf sorts
 * the type into a ValueKind, and MakeAccess picks the matching functions and links the tables of
 * elements and keys. At run time, Read and Write pass the table to its own functions, which is how
 * shared code such as ReadList finds the element's table. The functions cast addresses without a
 * check, so a table must be used only with places of its own type.
 */
#pragma once
#include <cstddef>
#include <optional>
#include <type_traits>

#include "engine/reflect/Type.h"
#include "engine/reflect/Value.h"

// How values of each C++ type are reached when only their address is known. Only descriptions need this.

namespace engine {

class WiredCalls;

// What shared list code needs to know of a container. The index given to `at` must be below
// `count`; nothing checks it.
struct ListAccess {
  std::size_t (*count)(const void* list);
  void (*reset)(void* list, std::size_t count);  // to so many new elements
  void* (*at)(void* list, std::size_t index);
};

// The context is handed through to `visit` unchanged, because plain function pointers carry no
// state. Keys are passed as addresses of the type that `key` describes.
struct DictionaryAccess {
  const ValueAccess* key;
  void (*clear)(void* dictionary);
  void* (*put)(void* dictionary, const void* key);  // the place of the key's value
  void (*each)(const void* dictionary, void* context,
               void (*visit)(void* context, const void* key, const void* value));
};

struct ReferenceAccess {
  Life (*life)(const void* reference);
  void (*shift)(void* reference, std::ptrdiff_t distance, Life life);
};

/// One for each type, shared by all members of that type: members add data, not code.
struct ValueAccess {
  ValueKind kind;
  // Lets the shared enumeration code copy the right number of bytes.
  std::size_t size;
  // A function instead of an address, so that the table can be a compile-time constant and the
  // Type is looked up when it is needed.
  const Type& (*type)();  // for what refers to an object: that object's
  void (*read)(const ValueAccess& self, const void* place, Value& to);
  bool (*write)(const ValueAccess& self, void* place, const Value& from);
  void (*copy)(void* to, const void* from) = nullptr;  // null for what cannot be copied
  // Make calls this without a test, so check it first where the type may lack a default
  // constructor.
  void* (*make)() = nullptr;                           // a new one; null when it needs arguments
  // Frees what `make` allocated; the two are set together.
  void (*drop)(void*) = nullptr;
  const ValueAccess* element = nullptr;  // of lists, dictionaries, optional values
  const ListAccess* list = nullptr;      // also of optional values, as lists of at most one
  const DictionaryAccess* dictionary = nullptr;
  const ReferenceAccess* reference = nullptr;  // of a Ref
  // Set for events only; null tells other kinds apart.
  WiredCalls& (*calls)(void* event) = nullptr;

  // The table passes itself along, since functions shared by many types find their size, type and
  // element there.
  void Read(const void* place, Value& to) const { read(*this, place, to); }
  /// Nothing writes the default. Numbers are widened, never cut. False: the value does not suit.
  bool Write(void* place, const Value& from) const { return write(*this, place, from); }
  /// A new value that its holders own.
  std::shared_ptr<void> Make() const { return {make(), drop}; }
};

/// A new object or struct, as `shared_ptr` members hold it. Nothing for a type that cannot be made.
Value MakeShared(const Type& type);

/// A struct that stands for one plain number or text: files give just that.
struct PlainForm {
  // Describes the plain type, not the struct. Both functions below take the struct first and the
  // plain value second, whichever way the data flows.
  const ValueAccess* access;
  void (*from)(void* to, const void* plain);
  void (*to)(const void* from, void* plain);
};

namespace detail {

template <class T, class... A>
concept OneOf = (std::is_same_v<T, A> || ...);
// Each of these is an alternative of Value::Data and is instantiated in the .cpp file; the three
// lists must agree.
template <class T>
concept PlainValue = OneOf<T, bool, std::int32_t, std::int64_t, float, double, std::string, glm::vec2,
                           glm::vec3, glm::vec4, glm::ivec2, glm::ivec3, glm::quat, Color>;
template <class T>
concept ListLike = !std::is_same_v<T, std::string> && requires(T & list) {
  // Requiring a real reference to the element shuts out std::vector<bool>, whose brackets return a
  // proxy without an address. Text is excluded above because it can also be resized and indexed.
  list.resize(std::size_t());
  { list[std::size_t()] } -> std::same_as<typename T::value_type&>;
};
/// Whatever is walked as pairs of key and value, and finds or makes a value with `map[key]`.
template <class T> using EntryOf = std::remove_cvref_t<decltype(*std::declval<const T&>().begin())>;
// A map's entry has a constant key. The const is removed so that a key can be made and then
// written before it is looked up.
template <class T> using KeyOf = std::remove_const_t<typename EntryOf<T>::first_type>;
template <class T>
concept DictionaryLike = requires(T& map, const KeyOf<T>& key) {
  { map[key] } -> std::same_as<typename EntryOf<T>::second_type&>;
};

// These match the exact type, so a const-qualified one gives false.
template <class T> inline constexpr bool kIsRef = false;
template <class T> inline constexpr bool kIsRef<Ref<T>> = true;
template <class T> inline constexpr bool kIsShared = false;
template <class T> inline constexpr bool kIsShared<std::shared_ptr<T>> = true;
template <class T> inline constexpr bool kIsOptional = false;
template <class T> inline constexpr bool kIsOptional<std::optional<T>> = true;
// A pointer to a constant Type is a value in its own right, not a reference to an engine object.
template <class T>
inline constexpr bool kIsObjectPointer =
    std::is_pointer_v<T>&& std::is_class_v<std::remove_pointer_t<T>> && !std::is_same_v<T, const Type*>;

// Finds what a reference or pointer leads to; other types stand for themselves. A Ref<Component>
// gives Component, and a shared pointer to a const struct gives the struct without const.
template <class T> struct TargetOf { using Type = T; };
template <class T> struct TargetOf<Ref<T>> { using Type = T; };
template <class T> struct TargetOf<std::shared_ptr<T>> { using Type = std::remove_const_t<T>; };
template <class T> struct TargetOf<T*> { using Type = std::remove_const_t<T>; };

// Containers are judged by their contents, because the standard trait calls a vector of unique
// pointers copyable although copying it does not compile. A list of lists is followed down to its
// innermost element.
template <class T> constexpr bool CanCopy() {
  if constexpr (ListLike<T>) {
    return CanCopy<typename T::value_type>();
  } else if constexpr (DictionaryLike<T>) {
    return CanCopy<typename EntryOf<T>::second_type>();
  } else {
    return std::is_copy_assignable_v<T>;
  }
}

// The first match wins. For example, a std::vector<std::int32_t> passes the plain and pointer
// tests and ends as List.
template <class T> constexpr ValueKind KindOf() {
  if (std::is_same_v<T, bool>) return ValueKind::Bool;
  if (std::is_same_v<T, std::int32_t>) return ValueKind::Int;
  if (std::is_same_v<T, std::int64_t>) return ValueKind::Long;
  if (std::is_same_v<T, float>) return ValueKind::Float;
  if (std::is_same_v<T, double>) return ValueKind::Double;
  if (std::is_same_v<T, std::string>) return ValueKind::Text;
  if (std::is_same_v<T, glm::vec2>) return ValueKind::Vector2;
  if (std::is_same_v<T, glm::vec3>) return ValueKind::Vector3;
  if (std::is_same_v<T, glm::vec4>) return ValueKind::Vector4;
  if (std::is_same_v<T, glm::ivec2>) return ValueKind::IntVector2;
  if (std::is_same_v<T, glm::ivec3>) return ValueKind::IntVector3;
  if (std::is_same_v<T, glm::quat>) return ValueKind::Rotation;
  if (std::is_same_v<T, Color>) return ValueKind::Color;
  if (std::is_same_v<T, Value>) return ValueKind::Any;
  if (std::is_same_v<T, const Type*>) return ValueKind::TypeName;
  if (std::is_enum_v<T>) return ValueKind::Enum;
  if (kIsRef<T> || kIsObjectPointer<T>) return ValueKind::Object;
  if (kIsShared<T>) return ValueKind::Shared;
  if (kIsOptional<T>) return ValueKind::Optional;
  if (ListLike<T>) return ValueKind::List;
  if (DictionaryLike<T>) return ValueKind::Dictionary;
  if constexpr (std::is_class_v<T>) {
    if (std::is_base_of_v<WiredCalls, T>) return ValueKind::Wired;
  }
  // Whatever is left counts as a struct, even a type such as short. MakeAccess sorts out embedded
  // engine objects and stops the build for types without a description.
  return ValueKind::Struct;
}

// ---- reading and writing; what does not depend on the type is in the .cpp file

template <PlainValue T> void ReadPlain(const ValueAccess&, const void* place, Value& to);
template <PlainValue T> bool WritePlain(const ValueAccess&, void* place, const Value& from);
// Assigns instead of constructing, so the target must already be a live object of the same type.
template <class T> void CopyOf(void* to, const void* from) {
  *static_cast<T*>(to) = *static_cast<const T*>(from);
}
// The parentheses value-initialize, so a new number is 0 and not whatever the memory held.
template <class T> void* MakeOne() { return new T(); }
template <class T> void DropOne(void* value) { delete static_cast<T*>(value); }
extern template void CopyOf<std::string>(void* to, const void* from);
extern template void* MakeOne<std::string>();
extern template void DropOne<std::string>(void* value);
void SetReference(Value& to, Object* object);
void SetShared(Value& to, std::shared_ptr<Object> object);
void ReadAny(const ValueAccess&, const void* place, Value& to);
bool WriteAny(const ValueAccess&, void* place, const Value& from);
void ReadType(const ValueAccess&, const void* place, Value& to);
bool WriteType(const ValueAccess&, void* place, const Value& from);
std::int64_t EnumNumber(const void* value, std::size_t size);
void ReadEnum(const ValueAccess& self, const void* place, Value& to);
bool WriteEnum(const ValueAccess& self, void* place, const Value& from);
void ReadStruct(const ValueAccess& self, const void* place, Value& to);
bool WriteStruct(const ValueAccess& self, void* place, const Value& from);
void ReadList(const ValueAccess& self, const void* place, Value& to);
bool WriteList(const ValueAccess& self, void* place, const Value& from);
void ReadOptional(const ValueAccess& self, const void* place, Value& to);
bool WriteOptional(const ValueAccess& self, void* place, const Value& from);
void ReadDictionary(const ValueAccess& self, const void* place, Value& to);
bool WriteDictionary(const ValueAccess& self, void* place, const Value& from);
bool WriteNothing(const ValueAccess&, void*, const Value&);

/// The object itself, or the first of its components that fits, when it is a scene object.
Object* FindPart(Object* object, bool (*fits)(Object*));
std::shared_ptr<void> SharedStruct(const Value& from, const Type& type);

// Lets a scene object be written where one of its components is wanted: the object itself is tried
// first, then its components. Each object fits when the target is Object itself.
template <class T> T* PartOf(Object* object) {
  if constexpr (std::is_same_v<T, Object>) {
    return object;
  } else {
    if (T* fit = dynamic_cast<T*>(object)) return fit;
    // FindPart returns a plain Object, so the cast is repeated to get the address of the T part.
    return dynamic_cast<T*>(FindPart(object, [](Object* part) { return dynamic_cast<T*>(part) != nullptr; }));
  }
}

/// Of Ref<T> and T*.
template <class R> void ReadReference(const ValueAccess&, const void* place, Value& to) {
  const R& reference = *static_cast<const R*>(place);
  using T = typename TargetOf<R>::Type;
  T* target;
  // A raw pointer may lead to a constant object, but Value holds changeable ones, hence the cast
  // in the other branch.
  if constexpr (kIsRef<R>) {
    target = reference.Get();
  } else {
    target = const_cast<T*>(reference);
  }
  // The conversion to a base is known at compile time. An interface is not related to Object
  // there, so it needs a run-time cast, which gives null if the target is no engine object.
  if constexpr (std::is_base_of_v<Object, T>) {
    SetReference(to, target);
  } else {
    SetReference(to, dynamic_cast<Object*>(target));
  }
}
template <class R> bool WriteReference(const ValueAccess&, void* place, const Value& from) {
  Object* object = from.AsObject();
  auto* target = object ? PartOf<typename TargetOf<R>::Type>(object) : nullptr;
  // Nothing writes null. A number, or an object without a fitting part, is refused and the old
  // reference stays.
  if (!target && !from.IsNothing()) return false;
  *static_cast<R*>(place) = target;
  return true;
}

template <class R>
inline constexpr ReferenceAccess kReferenceAccess{
    // Both functions work on the reference itself, not on the object that it leads to.
    [](const void* reference) { return static_cast<const R*>(reference)->GetLife(); },
    [](void* reference, std::ptrdiff_t distance, Life life) {
      static_cast<R*>(reference)->Shift(distance, life);
    }};

/// Of shared_ptr<T>: an engine object, an interface of one, or a plain struct.
template <class P> void ReadShared(const ValueAccess&, const void* place, Value& to) {
  const P& pointer = *static_cast<const P*>(place);
  using T = typename TargetOf<P>::Type;
  // Nothing stands for a null pointer of each sort, so the cases below can rely on an object being
  // there.
  if (!pointer) {
    to.Clear();
  } else if constexpr (std::is_base_of_v<Object, T>) {
    SetShared(to, std::const_pointer_cast<T>(pointer));
  } else if constexpr (std::is_polymorphic_v<T>) {
    static_assert(std::is_abstract_v<T>, "records of several types derive from engine::Object");
    // The cast from interface to object keeps the shared ownership.
    SetShared(to, std::dynamic_pointer_cast<Object>(std::const_pointer_cast<T>(pointer)));
  } else {
    // No copy is made: the value and the member hold the same struct, so a change through one is
    // seen through the other. ReadStruct, in contrast, copies where it can.
    to = Value(StructValue{std::const_pointer_cast<T>(pointer), &TypeOf<T>()});
  }
}
template <class P> bool WriteShared(const ValueAccess&, void* place, const Value& from) {
  P& pointer = *static_cast<P*>(place);
  using T = typename TargetOf<P>::Type;
  if (from.IsNothing()) {
    pointer = nullptr;
    return true;
  }
  P target;
  if constexpr (std::is_polymorphic_v<T>) {
    // A Ref to the object is refused here, because it has no ownership to share.
    if (auto* object = from.As<std::shared_ptr<Object>>()) target = std::dynamic_pointer_cast<T>(*object);
  } else {
    // SharedStruct has already moved the address to the T part, which makes the static cast from
    // void valid. The member then shares the struct with the value.
    target = std::static_pointer_cast<T>(SharedStruct(from, TypeOf<T>()));
  }
  // The member changes only after a fitting target was found; a refused value leaves the old one
  // in place.
  if (target) pointer = target;
  return target != nullptr;
}

/// An engine object that is a part of another one.
template <class T> void ReadEmbedded(const ValueAccess&, const void* place, Value& to) {
  // Hands out a reference to the part where it lies, not a copy. The first cast must name the
  // exact type, so that the step to Object can adjust the address.
  SetReference(to, static_cast<T*>(const_cast<void*>(place)));
}

// Declared early because the tables refer to each other: a list's needs its element's, which is
// again built by MakeAccess.
template <class T> constexpr ValueAccess MakeAccess();
template <class T> inline constexpr ValueAccess kAccess = MakeAccess<T>();

template <class T>
inline constexpr ListAccess kListAccess{
    // In the next function the parentheses matter: T(3) makes three default elements, while T{3}
    // could make a list holding a single 3. The old elements are discarded by the assignment.
    [](const void* list) -> std::size_t { return static_cast<const T*>(list)->size(); },
    [](void* list, std::size_t count) { *static_cast<T*>(list) = T(count); },
    [](void* list, std::size_t index) -> void* { return &(*static_cast<T*>(list))[index]; }};

template <class T>
inline constexpr ListAccess kOptionalAccess{
    // An optional looks like a list of no or one element, since has_value converts to 0 or 1. The
    // last function may be called only when a value is there, as it dereferences without a test.
    [](const void* optional) -> std::size_t { return static_cast<const T*>(optional)->has_value(); },
    [](void* optional, std::size_t count) {
      auto& value = *static_cast<T*>(optional);
      // Clears first, so that a count of 1 gives a fresh default even if a value was present.
      value.reset();
      if (count) value.emplace();
    },
    [](void* optional, std::size_t) -> void* { return &**static_cast<T*>(optional); }};

template <class T>
inline constexpr DictionaryAccess kDictionaryAccess{
    &kAccess<KeyOf<T>>, [](void* map) { *static_cast<T*>(map) = T(); },
    [](void* map, const void* key) -> void* {
      // The brackets insert a default value for a new key, so there is a place to write to in
      // either case.
      return &(*static_cast<T*>(map))[*static_cast<const KeyOf<T>*>(key)];
    },
    [](const void* map, void* context, void (*visit)(void*, const void*, const void*)) {
      // The addresses point into the dictionary itself, so the visitor has to read them without
      // keeping them.
      for (const auto& [key, value] : *static_cast<const T*>(map)) visit(context, &key, &value);
    }};

// Chooses the functions by kind. The branches are decided at compile time, so those that do not
// fit a type are not instantiated for it.
template <class T> constexpr ValueAccess MakeAccess() {
  constexpr ValueKind kind = KindOf<T>();
  // Reading and writing start as null, and each branch that compiles sets both.
  ValueAccess access{kind, sizeof(T), &TypeOf<typename TargetOf<T>::Type>, nullptr, nullptr};
  if constexpr (PlainValue<T>) {
    access.read = &ReadPlain<T>;
    access.write = &WritePlain<T>;
  } else if constexpr (kind == ValueKind::Any) {
    access.read = &ReadAny;
    access.write = &WriteAny;
  } else if constexpr (kind == ValueKind::TypeName) {
    access.read = &ReadType;
    access.write = &WriteType;
  } else if constexpr (kind == ValueKind::Enum) {
    access.read = &ReadEnum;
    access.write = &WriteEnum;
  } else if constexpr (kind == ValueKind::Object) {
    access.read = &ReadReference<T>;
    access.write = &WriteReference<T>;
    // A raw pointer has no life of its own to ask for, so its entry stays null.
    if constexpr (kIsRef<T>) access.reference = &kReferenceAccess<T>;
  } else if constexpr (kind == ValueKind::Shared) {
    access.read = &ReadShared<T>;
    access.write = &WriteShared<T>;
  } else if constexpr (kind == ValueKind::List) {
    access.read = &ReadList;
    access.write = &WriteList;
    access.element = &kAccess<typename T::value_type>;
    access.list = &kListAccess<T>;
  } else if constexpr (kind == ValueKind::Optional) {
    // TargetOf does not unwrap an optional, so the type of the value inside is named here.
    access.type = &TypeOf<typename T::value_type>;
    access.read = &ReadOptional;
    access.write = &WriteOptional;
    access.element = &kAccess<typename T::value_type>;
    access.list = &kOptionalAccess<T>;
  } else if constexpr (kind == ValueKind::Dictionary) {
    access.read = &ReadDictionary;
    access.write = &WriteDictionary;
    access.element = &kAccess<typename EntryOf<T>::second_type>;
    access.dictionary = &kDictionaryAccess<T>;
  } else if constexpr (kind == ValueKind::Wired) {
    access.read = &ReadStruct;
    // An event cannot be replaced by a value; its calls are reached through `calls` instead.
    access.write = &WriteNothing;
    access.calls = [](void* event) -> WiredCalls& { return *static_cast<T*>(event); };
  } else if constexpr (std::is_base_of_v<Object, T>) {
    // An engine object held by value is reached by reference, and refuses to be overwritten as a
    // whole.
    access.read = &ReadEmbedded<T>;
    access.write = &WriteNothing;
  } else {
    static_assert(TypeAccess::IsDescribed<T>(),
                  "a member needs a described type. Whole numbers are int32_t or int64_t; "
                  "a list of bools is a deque");
    access.read = &ReadStruct;
    access.write = &WriteStruct;
  }
  // Set apart from the kind, so that each branch above benefits. If either `copy` or `make` is
  // missing, ReadStruct refers to the struct in place.
  if constexpr (CanCopy<T>()) access.copy = &CopyOf<T>;
  // For types that need constructor arguments, both entries stay null.
  if constexpr (std::is_default_constructible_v<T>) {
    access.make = &MakeOne<T>;
    access.drop = &DropOne<T>;
  }
  return access;
}

}  // namespace detail

}  // namespace engine
