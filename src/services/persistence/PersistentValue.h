/*
 * Defines the variant that stands for one entry of the save tree, and the errors its conversions
 * throw. The converting constructor sorts an argument at compile time into one of the
 * alternatives, and As goes the other way, either converting or insisting on the exact type. Both
 * stay templates here, while the work behind them is in the source file. PersistentData is only
 * declared, since nodes and lists are held through shared pointers.
 */
#pragma once
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <variant>
#include <vector>

#include "model/values/SecuredDouble.h"
#include "model/values/SecuredFloat.h"
#include "model/values/SecuredInt.h"
#include "model/values/SecuredLong.h"
#include "utility/runtime/SerializableVector.h"

namespace Corvane {

class PersistentData;
using PersistentDataList = std::vector<std::shared_ptr<PersistentData>>;

/// A stored value that cannot become the type that was asked for.
struct ConversionError : std::runtime_error {
  using std::runtime_error::runtime_error;
};
struct OverflowError : ConversionError {
  using ConversionError::ConversionError;
};
struct UnreadableTextError : ConversionError {
  using ConversionError::ConversionError;
};
struct InvalidCastError : ConversionError {
  using ConversionError::ConversionError;
};

/// How a value of type T is handed out: nodes and lists are shared, everything else is copied.
template <class T>
using Stored = std::conditional_t<std::is_same_v<T, PersistentData> || std::is_same_v<T, PersistentDataList>,
                                  std::shared_ptr<T>, T>;

/// A value of the save tree together with its type.
class PersistentValue {
 public:
  // Keeps the name of the enumeration beside its number. Two values are equal only if both agree,
  // so the same number from two different enumerations differs.
  struct Enumeration {
    std::int32_t number = 0;
    std::string type;
    bool operator==(const Enumeration&) const = default;
  };
  using Variant = std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double, std::string,
                               Enumeration, SecuredInt, SecuredLong, SecuredFloat, SecuredDouble,
                               ElbrinExtra::SerializableVector2, ElbrinExtra::SerializableVector3,
                               std::shared_ptr<PersistentData>, std::shared_ptr<PersistentDataList>>;

  PersistentValue();
  // Without the constraint this template would be the better match for copying a PersistentValue
  // that is not const, and would take the place of the copy constructor.
  template <class T>
  requires(!std::is_same_v<std::remove_cvref_t<T>, PersistentValue>)
      PersistentValue(T&& value) {  // NOLINT: everything that can be stored converts to it
    using Plain = std::decay_t<T>;
    // The number is kept in 32 bits whatever the underlying type is, so enumerators have to fit
    // into that.
    if constexpr (std::is_enum_v<Plain>) {
      Keep(Enumeration{static_cast<std::int32_t>(value), EnumerationName(typeid(Plain))});
    } else if constexpr (std::is_convertible_v<Plain, std::string_view>) {
      // Literals and string views are no alternatives of the variant; they become an owned string
      // before the check below could refuse them.
      Keep(std::string(std::forward<T>(value)));
    } else if constexpr (std::is_same_v<Plain, long long>) {
      // On platforms where std::int64_t is long, long long is a distinct type of its own and would
      // fail the check below.
      Keep(std::int64_t{value});
    } else {
      // The null pointer only lets IsKind deduce the list of alternatives and is never followed.
      // An unsigned number, for example, stops the build here instead of being converted silently.
      static_assert(IsKind<Plain>(static_cast<Variant*>(nullptr)), "the save tree has no such values");
      Keep<Plain>(std::forward<T>(value));
    }
  }
  PersistentValue(const PersistentValue&);
  PersistentValue(PersistentValue&&) noexcept;
  PersistentValue& operator=(const PersistentValue&);
  PersistentValue& operator=(PersistentValue&&) noexcept;
  ~PersistentValue();

  /// The value as a T. Flags, plain numbers, texts and enumerations convert among each other, everything else
  /// is only what it is. Throws a ConversionError.
  template <class T> Stored<T> As() const {
    // Only the number counts: the stored type name is not compared with T, and plain numbers or
    // numeric texts work as well.
    if constexpr (std::is_enum_v<T>) {
      return static_cast<T>(ToInt());
    } else if constexpr (std::is_same_v<T, bool>) {
      return ToBool();
    } else if constexpr (std::is_same_v<T, std::int32_t>) {
      return ToInt();
    } else if constexpr (std::is_same_v<T, std::int64_t> || std::is_same_v<T, long long>) {
      return ToLong();
    } else if constexpr (std::is_same_v<T, float>) {
      return ToFloat();
    } else if constexpr (std::is_same_v<T, double>) {
      return ToDouble();
    } else if constexpr (std::is_same_v<T, std::string>) {
      return ToText();
    } else {
      // Exact match only: a stored std::int32_t asked for as SecuredInt throws. For nodes and
      // lists the caller gets the same shared object, so changes to it show up in the tree.
      if (const auto* same = std::get_if<Stored<T>>(&content_)) return *same;
      // Null can stand for a missing node or list, as both are handed out as pointers. A vector or
      // secured number has no such empty form and throws.
      if (!std::is_same_v<Stored<T>, T> && IsNull()) return {};
      ThrowInvalidCast(typeid(T));
    }
  }

  const Variant& Content() const { return content_; }
  // Relies on std::monostate staying the first alternative of Variant.
  bool IsNull() const { return content_.index() == 0; }

 private:
  template <class T, class... Kinds> static constexpr bool IsKind(std::variant<Kinds...>*) {
    return (std::is_same_v<T, Kinds> || ...);
  }
  template <class T> void Keep(T value);
  static std::string EnumerationName(const std::type_info& type);
  // Being noreturn lets the conversion branches end with this call without returning a value.
  [[noreturn]] void ThrowInvalidCast(const std::type_info& wanted) const;
  template <class To> To ToNumber() const;
  bool ToBool() const;
  std::int32_t ToInt() const;
  std::int64_t ToLong() const;
  float ToFloat() const;
  double ToDouble() const;
  std::string ToText() const;

  Variant content_;
};

}  // namespace Corvane
