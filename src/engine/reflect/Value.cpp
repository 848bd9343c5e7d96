/*
 * Builds, inspects, compares and prints values whose kind is known only at run time. Most queries
 * ask which alternative the variant holds. A struct that stands for a number or text is first
 * turned into that plain value by PlainOf, and the query then goes on with the result. Engine
 * objects, whether referred to or owned together, are reached through AsObject, and See finds the
 * class that describes them. Copies of a value share its struct or list instead of duplicating it.
 */
#include "engine/reflect/Value.h"

#include "engine/reflect/Describe.h"
#include "engine/reflect/TypeBody.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"

namespace engine {

Value::Value() = default;
Value::Value(std::nullptr_t) {}
Value::Value(const char* text) : Value(std::string(text)) {}
Value::Value(std::string_view text) : Value(std::string(text)) {}
// The list moves into one shared, constant allocation, so copying the value later copies a pointer
// and not the elements.
Value::Value(List list) : Value(std::shared_ptr<const List>(std::make_shared<List>(std::move(list)))) {}
Value::Value(Ref<Object> object) : data_(object) {}
Value::Value(std::shared_ptr<Object> object) : data_(std::move(object)) {}
Value::Value(const Value&) = default;
Value::Value(Value&&) noexcept = default;
Value& Value::operator=(const Value&) = default;
Value& Value::operator=(Value&&) noexcept = default;
Value::~Value() = default;

void Value::Clear() { data_ = std::monostate(); }

namespace {

/// The plain value for which a struct stands, if it does.
Value PlainOf(const StructValue& value) {
  // Stays nothing when the type has no plain form; IsNumber, Number and ToString rely on that.
  Value result;
  if (const PlainForm* plain = value.type->Plain()) {
    // The struct is converted into a temporary of the plain type, which Read then turns into a
    // Value. The temporary frees itself on return.
    const auto place = plain->access->Make();
    plain->to(value.data.get(), place.get());
    plain->access->Read(place.get(), result);
  }
  return result;
}

// The format applies to each component, not to the whole: two components give "(a, b)".
template <class V> std::string Components(const V& vector, int count, std::string_view format) {
  std::string text = "(";
  for (int i = 0; i < count; ++i) text += (i ? ", " : "") + ToText(vector[i], format);
  return text + ")";
}

}  // namespace

// A null reference, shared pointer or type counts as nothing although its alternative is not the
// first one. An empty text or list does count as something.
bool Value::IsNothing() const {
  if (auto* ref = As<Ref<Object>>()) return !*ref;
  if (auto* shared = As<std::shared_ptr<Object>>()) return !*shared;
  if (auto* type = As<const Type*>()) return !*type;
  return data_.index() == 0;
}

bool Value::IsNumber() const {
  // A struct without a plain form yields nothing here, and so is no number. Neither is a bool.
  if (auto* record = As<StructValue>()) return PlainOf(*record).IsNumber();
  return As<std::int32_t>() || As<std::int64_t>() || As<float>() || As<double>() || As<EnumValue>();
}

double Value::Number() const {
  if (auto* x = As<std::int32_t>()) return *x;
  // Whole numbers beyond 2 to the 53rd may be rounded, since a double has no more bits of
  // precision.
  if (auto* x = As<std::int64_t>()) return static_cast<double>(*x);
  if (auto* x = As<float>()) return *x;
  if (auto* x = As<double>()) return *x;
  if (auto* x = As<EnumValue>()) return static_cast<double>(x->number);
  if (auto* x = As<StructValue>()) return PlainOf(*x).Number();
  return 0;
}

Object* Value::AsObject() const {
  if (auto* ref = As<Ref<Object>>()) return ref->Get();
  if (auto* shared = As<std::shared_ptr<Object>>()) return shared->get();
  return nullptr;
}

const Value::List* Value::AsList() const {
  auto* list = As<std::shared_ptr<const List>>();
  return list ? list->get() : nullptr;
}

// A class without a description of its own is seen as the closest of three engine classes. Object
// comes last because it fits whatever arrives. The address returned is that of the part which the
// type describes, as a cast may move it.
Seen See(const Object& object) {
  const Seen seen = object.SeenAs();
  if (seen.type) return seen;
  if (auto* component = dynamic_cast<const Component*>(&object)) return {component, &TypeOf<Component>()};
  if (auto* whole = dynamic_cast<const SceneObject*>(&object)) return {whole, &TypeOf<SceneObject>()};
  return {&object, &TypeOf<Object>()};
}

Seen Value::See() const {
  if (const Object* object = AsObject()) return engine::See(*object);
  if (auto* record = As<StructValue>()) return {record->data.get(), record->type};
  return {nullptr, nullptr};
}

const Type* Value::GetType() const {
  return std::visit(
      [this](const auto& x) -> const Type* {
        using T = std::remove_cvref_t<decltype(x)>;
        if constexpr (detail::PlainValue<T>) {
          return &TypeOf<T>();
        } else if constexpr (std::is_same_v<T, EnumValue>) {
          return x.type;
        } else if constexpr (std::is_same_v<T, std::shared_ptr<const List>>) {
          // The list does not remember the C++ type it was read from, so its type is that of a
          // vector of values.
          return &TypeOf<std::vector<Value>>();
        } else if constexpr (std::is_same_v<T, const Type*>) {
          return &TypeOf<Type>();
        } else {
          // For nothing, references, shared objects and structs; null when there is no object to
          // look at.
          return See().type;
        }
      },
      data_);
}

Value Value::Plain() const {
  auto* record = As<StructValue>();
  return record && record->type->Plain() ? PlainOf(*record) : *this;
}

std::string Value::ToString(std::string_view format) const {
  return std::visit(
      [&](const auto& x) -> std::string {
        using T = std::remove_cvref_t<decltype(x)>;
        // The order of the cases matters: bool is also arithmetic, and Color is also a PlainValue,
        // so both must be caught before the general case.
        if constexpr (std::is_same_v<T, std::monostate>) {
          return {};
        } else if constexpr (std::is_same_v<T, bool>) {
          return ToText(x);
        } else if constexpr (std::is_arithmetic_v<T>) {
          return ToText(x, format);
        } else if constexpr (std::is_same_v<T, std::string>) {
          return x;
        } else if constexpr (std::is_same_v<T, Color>) {
          return Components(glm::vec4(x.r, x.g, x.b, x.a), 4, format);
        } else if constexpr (detail::PlainValue<T>) {
          return Components(x, T::length(), format);
        } else if constexpr (std::is_same_v<T, EnumValue>) {
          return x.type->NameOf(x.number);
        } else if constexpr (std::is_same_v<T, StructValue>) {
          // The struct's own text function wins, then its plain value, and the type's name is the
          // last resort.
          if (const auto text = TypeBody::Of(*x.type).text) return text(x.data.get(), format);
          const Value plain = PlainOf(x);
          return plain.IsNothing() ? x.type->FullName() : plain.ToString(format);
        } else if constexpr (std::is_same_v<T, const Type*>) {
          return x ? x->FullName() : std::string();
        } else if constexpr (std::is_same_v<T, std::shared_ptr<const List>>) {
          return GetType()->FullName();
        } else {
          const Object* object = AsObject();
          return object ? object->ToString() : std::string();
        }
      },
      data_);
}

bool operator==(const Value& a, const Value& b) {
  if (a.IsNothing() || b.IsNothing()) return a.IsNothing() && b.IsNothing();
  // Comes before the kinds are compared, so that a Ref and a shared pointer to one object are
  // equal.
  if (Object* object = a.AsObject()) return object == b.AsObject();
  // Numbers of different kinds differ: the int 3 is not equal to the float 3.
  if (a.data_.index() != b.data_.index()) return false;
  return std::visit(
      [&b](const auto& x) {
        using T = std::remove_cvref_t<decltype(x)>;
        // Both hold the same alternative by now, so the pointer is not null.
        const T& y = *b.As<T>();
        if constexpr (std::is_same_v<T, StructValue>) {
          const auto equal = TypeBody::Of(*x.type).equal;
          // The same storage is equal without a comparison function; separate copies need the same
          // type and such a function.
          return x.data == y.data || (x.type == y.type && equal && equal(x.data.get(), y.data.get()));
        } else if constexpr (std::is_same_v<T, std::shared_ptr<const Value::List>>) {
          return *x == *y;
        } else {
          return x == y;
        }
      },
      a.data_);
}

}  // namespace engine
