#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Color.h"
#include "engine/reflect/Type.h"

namespace engine {

/// A number of an enumeration that knows its names.
struct EnumValue {
  std::int64_t number;
  const Type* type;
  bool operator==(const EnumValue&) const = default;
};

/// A described struct: a copy of it. One that cannot be copied stays where it is, and `data` does not own it.
struct StructValue {
  std::shared_ptr<void> data;
  const Type* type;
};

/// Anything that a described member can hold or take.
class Value {
 public:
  using List = std::vector<Value>;
  using Data =
      std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double, std::string, glm::vec2,
                   glm::vec3, glm::vec4, glm::ivec2, glm::ivec3, glm::quat, Color, EnumValue, Ref<Object>,
                   std::shared_ptr<Object>, StructValue, std::shared_ptr<const List>, const Type*>;
  template <class T, class D = Data> struct Holds;
  template <class T, class... A>
  struct Holds<T, std::variant<A...>> : std::bool_constant<(std::is_same_v<T, A> || ...)> {};

  // Whatever it can hold becomes one by itself: `member.Set(object, 3)`.
  Value();
  Value(std::nullptr_t);                  // NOLINT
  Value(const char* text);                // NOLINT
  Value(std::string_view text);           // NOLINT
  Value(List list);                       // NOLINT
  Value(Ref<Object> object);              // NOLINT
  Value(std::shared_ptr<Object> object);  // NOLINT
  template <class T>
  requires Holds<T>::value Value(T x) : data_(std::in_place_type<T>, std::move(x)) {}  // NOLINT
  template <class E>
  requires std::is_enum_v<E> Value(E x)  // NOLINT
      : Value(EnumValue{static_cast<std::int64_t>(x), &TypeOfEnum(x)}) {}
  template <class T>
  requires(std::is_class_v<T> && !std::is_same_v<T, Type>) Value(T* object)  // NOLINT
      : Value(Ref<Object>(dynamic_cast<Object*>(const_cast<std::remove_const_t<T>*>(object)))) {}
  template <class T> Value(const Ref<T>& object) : Value(object.Get()) {}  // NOLINT
  template <class T>
  requires std::is_base_of_v<Object, T> Value(const std::shared_ptr<T>& object)  // NOLINT
      : Value(std::shared_ptr<Object>(object)) {}
  Value(const Value&);
  Value(Value&&) noexcept;
  Value& operator=(const Value&);
  Value& operator=(Value&&) noexcept;
  ~Value();

  /// Exactly this kind, or null.
  template <class T> const T* As() const { return std::get_if<T>(&data_); }
  template <class T> void Set(T x) {
    if (T* same = std::get_if<T>(&data_)) {
      *same = std::move(x);
    } else {
      data_.template emplace<T>(std::move(x));
    }
  }
  void Clear();

  /// Also for a reference whose target is gone.
  bool IsNothing() const;
  /// Also for an enumeration, and for a struct that stands for a plain number.
  bool IsNumber() const;
  double Number() const;  // 0 for what is none
  /// The plain number or text for which a struct stands; any other value as it is.
  Value Plain() const;
  /// The engine object that it refers to, if any.
  Object* AsObject() const;
  template <class T> T* To() const { return dynamic_cast<T*>(AsObject()); }
  const List* AsList() const;

  /// The class that it belongs to at run time; null for nothing.
  const Type* GetType() const;
  /// Where its members are found; null for what has none.
  Seen See() const;

  /// What formatting puts into a text: "{0}", "{0:0.#}". Empty for nothing.
  std::string ToString(std::string_view format = {}) const;

  /// References are equal when they lead to the same object; structs as their type compares them.
  friend bool operator==(const Value& a, const Value& b);

 private:
  Data data_;
};

}  // namespace engine
