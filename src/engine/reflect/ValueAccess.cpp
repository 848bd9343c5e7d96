/*
 * Moves values between raw addresses and Value, for the kinds whose code can be shared by many C++
 * types. A ValueAccess picks one function for reading and one for writing; containers and structs
 * go on through the tables it points to, so a list of structs is handled by recursion. Writers
 * return false for a value that does not suit, and nothing stands for the default, null or empty
 * state. The place passed in must already hold a live value of the type that the table describes.
 */
#include "engine/reflect/ValueAccess.h"

#include <cstring>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Tries an engine object first, then a struct made through its access. The result is nothing if
// the type offers neither.
Value MakeShared(const Type& type) {
  if (Object* object = type.Create()) {
    // The last holder hands the object to Bury instead of deleting it.
    return std::shared_ptr<Object>(object, [](Object* last) { Bury(last); });
  }
  const ValueAccess* access = type.Access();
  return access && access->make ? Value(StructValue{access->Make(), &type}) : Value();
}

namespace detail {

template <PlainValue T> void ReadPlain(const ValueAccess&, const void* place, Value& to) {
  to.Set(*static_cast<const T*>(place));
}

// Tries the same kind, then nothing, then widening. The int 3 becomes 3.0 in a double, but a
// double is refused by a float and a long by an int.
template <PlainValue T> bool WritePlain(const ValueAccess&, void* place, const Value& from) {
  T& to = *static_cast<T*>(place);
  if (auto* same = from.As<T>()) {
    to = *same;
    return true;
  }
  if (from.IsNothing()) {
    to = T();
    return true;
  }
  // Bool counts as arithmetic in C++, so without this exclusion the number 3 would be written as
  // true.
  if constexpr (std::is_arithmetic_v<T> && !std::is_same_v<T, bool>) {
    if (auto* x = from.As<std::int32_t>()) {
      to = static_cast<T>(*x);
      return true;
    }
    if constexpr (std::is_floating_point_v<T>) {
      auto* whole = from.As<std::int64_t>();
      auto* single = from.As<float>();
      if (whole) to = static_cast<T>(*whole);
      if (single) to = static_cast<T>(*single);
      // A value holds one kind at a time, so at most one of the two pointers is set.
      return whole || single;
    }
  }
  return false;
}

// The template bodies are in this file, so a type added to PlainValue also needs a line below, or
// its users will not link.
#define ENGINE_PLAIN(...)                                                        \
  template void ReadPlain<__VA_ARGS__>(const ValueAccess&, const void*, Value&); \
  template bool WritePlain<__VA_ARGS__>(const ValueAccess&, void*, const Value&);
ENGINE_PLAIN(bool)
ENGINE_PLAIN(std::int32_t)
ENGINE_PLAIN(std::int64_t)
ENGINE_PLAIN(float)
ENGINE_PLAIN(double)
ENGINE_PLAIN(std::string)
ENGINE_PLAIN(glm::vec2)
ENGINE_PLAIN(glm::vec3)
ENGINE_PLAIN(glm::vec4)
ENGINE_PLAIN(glm::ivec2)
ENGINE_PLAIN(glm::ivec3)
ENGINE_PLAIN(glm::quat)
ENGINE_PLAIN(Color)

template void CopyOf<std::string>(void* to, const void* from);
// These match the extern declarations in the header, which keep other files from generating the
// string versions again.
template void* MakeOne<std::string>();
template void DropOne<std::string>(void* value);

void SetReference(Value& to, Object* object) { to.Set(Ref<Object>(object)); }
void SetShared(Value& to, std::shared_ptr<Object> object) { to.Set(std::move(object)); }

void ReadAny(const ValueAccess&, const void* place, Value& to) { to = *static_cast<const Value*>(place); }
bool WriteAny(const ValueAccess&, void* place, const Value& from) {
  *static_cast<Value*>(place) = from;
  return true;
}

void ReadType(const ValueAccess&, const void* place, Value& to) {
  to.Set(*static_cast<const Type* const*>(place));
}
bool WriteType(const ValueAccess&, void* place, const Value& from) {
  auto* type = from.As<const Type*>();
  // Refuses before the place is touched; nothing is stored as a null type.
  if (!type && !from.IsNothing()) return false;
  *static_cast<const Type**>(place) = type ? *type : nullptr;
  return true;
}

void ReadEnum(const ValueAccess& self, const void* place, Value& to) {
  to.Set(EnumValue{EnumNumber(place, self.size), &self.type()});
}
// Takes a value of the same enumeration, an int, or nothing as 0. Another enumeration's value is
// refused even if its number would fit, and so is text: names must be resolved beforehand.
bool WriteEnum(const ValueAccess& self, void* place, const Value& from) {
  std::int64_t number = 0;
  if (auto* value = from.As<EnumValue>()) {
    if (value->type != &self.type()) return false;
    number = value->number;
  } else if (auto* plain = from.As<std::int32_t>()) {
    number = *plain;
  } else if (!from.IsNothing()) {
    return false;
  }
  // Copies just the bytes that the enumeration occupies. On a little-endian machine these are the
  // low ones, so 5 fits a one-byte enumeration as the byte 05.
  std::memcpy(place, &number, self.size);
  return true;
}

void ReadStruct(const ValueAccess& self, const void* place, Value& to) {
  std::shared_ptr<void> data;
  // A copy needs both functions: one to make the target and one to fill it.
  if (self.copy && self.make) {
    data = self.Make();
    self.copy(data.get(), place);
  } else {
    // Shares ownership with an empty pointer, so the result points at the original without keeping
    // it alive. It must not be used after the original is gone.
    data = std::shared_ptr<void>(std::shared_ptr<void>(), const_cast<void*>(place));
  }
  to.Set(StructValue{std::move(data), &self.type()});
}

std::shared_ptr<void> SharedStruct(const Value& from, const Type& type) {
  auto* value = from.As<StructValue>();
  void* part = value ? value->type->Cast(value->data.get(), type) : nullptr;
  // The result points at the base part but shares ownership of the whole struct, so the whole
  // lives as long as the part is held.
  return part ? std::shared_ptr<void>(value->data, part) : nullptr;
}

// Tries a struct of this type or one derived from it, then nothing as a fresh default, then the
// plain form.
bool WriteStruct(const ValueAccess& self, void* place, const Value& from) {
  if (!self.copy) return false;
  const Type& type = self.type();
  if (const auto data = SharedStruct(from, type)) {
    self.copy(place, data.get());
    return true;
  }
  if (from.IsNothing() && self.make) {
    self.copy(place, self.Make().get());
    return true;
  }
  const PlainForm* plain = type.Plain();
  if (!plain) return false;
  // The plain value is written to a temporary first, so a refused value leaves the struct as it
  // was. If the plain form is a float, the int 3 is widened to 3.0 and then converted.
  const auto number = plain->access->Make();
  if (!plain->access->Write(number.get(), from)) return false;
  plain->from(place, number.get());
  return true;
}

void ReadList(const ValueAccess& self, const void* place, Value& to) {
  Value::List list(self.list->count(place));
  for (std::size_t i = 0; i < list.size(); ++i) {
    self.element->Read(self.list->at(const_cast<void*>(place), i), list[i]);
  }
  to = Value(std::move(list));
}
bool WriteList(const ValueAccess& self, void* place, const Value& from) {
  const Value::List* list = from.AsList();
  if (!list && !from.IsNothing()) return false;
  // The old elements are gone from here on. If a later element is refused, those before it stay
  // written and the rest keep their defaults: 1, "a", 3 into ints gives false and leaves 1, 0, 0.
  self.list->reset(place, list ? list->size() : 0);
  for (std::size_t i = 0; list && i < list->size(); ++i) {
    if (!self.element->Write(self.list->at(place, i), (*list)[i])) return false;
  }
  return true;
}

void ReadOptional(const ValueAccess& self, const void* place, Value& to) {
  to.Clear();
  if (self.list->count(place)) self.element->Read(self.list->at(const_cast<void*>(place), 0), to);
}
bool WriteOptional(const ValueAccess& self, void* place, const Value& from) {
  // Write needs an address, so a default value is made inside first. It remains there if the new
  // value is refused.
  self.list->reset(place, from.IsNothing() ? 0 : 1);
  return from.IsNothing() || self.element->Write(self.list->at(place, 0), from);
}

// A dictionary travels as a list of pairs.
void ReadDictionary(const ValueAccess& self, const void* place, Value& to) {
  // The visitor is a plain function pointer and cannot capture, so its state travels through the
  // void pointer.
  struct Context {
    const ValueAccess& access;
    Value::List pairs;
  } context{self, {}};
  self.dictionary->each(place, &context, [](void* c, const void* key, const void* value) {
    auto& [access, pairs] = *static_cast<Context*>(c);
    Value::List pair(2);
    access.dictionary->key->Read(key, pair[0]);
    access.element->Read(value, pair[1]);
    pairs.emplace_back(std::move(pair));
  });
  to = Value(std::move(context.pairs));
}
bool WriteDictionary(const ValueAccess& self, void* place, const Value& from) {
  const Value::List* pairs = from.AsList();
  if (!pairs && !from.IsNothing()) return false;
  self.dictionary->clear(place);
  if (!pairs) return true;
  // One key object is refilled for each pair. A key that occurs twice leads to the same place, so
  // the later value replaces the earlier.
  const auto key = self.dictionary->key->Make();
  for (const Value& entry : *pairs) {
    const Value::List* pair = entry.AsList();
    // The size is checked before the pair is opened. A failure here keeps the entries already put
    // in.
    if (!pair || pair->size() != 2 || !self.dictionary->key->Write(key.get(), pair->front())) return false;
    if (!self.element->Write(self.dictionary->put(place, key.get()), pair->back())) return false;
  }
  return true;
}

bool WriteNothing(const ValueAccess&, void*, const Value&) { return false; }

// Looks through the components in their order; PartOf has tested the object itself before. Null or
// an object other than a SceneObject gives null.
Object* FindPart(Object* object, bool (*fits)(Object*)) {
  if (auto* whole = dynamic_cast<SceneObject*>(object)) {
    for (Component* component : whole->Components()) {
      if (fits(component)) return component;
    }
  }
  return nullptr;
}

}  // namespace detail
}  // namespace engine
