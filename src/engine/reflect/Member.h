#pragma once
#include <cstddef>
#include <initializer_list>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/reflect/Value.h"

namespace engine {

/// Data that a description attaches to a member. Derive from it.
struct Attribute {
  virtual ~Attribute() = default;
};

/// Marks the text by which others know a record: in files, no two of a class have the same.
struct UniqueText : Attribute {};

/// A described field, property or method.
struct Member {
  enum Kind : std::uint8_t { Field, Property, Method };
  enum Visibility : std::uint8_t { Public, Protected, Private };  // derived classes do not see private ones

  Kind kind;
  Visibility visibility = Public;
  bool isStatic = false;
  bool isStored = false;  // files hold it, and copies take it
  const char* name;
  const Type* owner;
  const ValueAccess* access = nullptr;  // of the value or result; null for a method without one
  std::vector<const ValueAccess*> parameters;
  std::vector<std::unique_ptr<Attribute>> attributes;

  // ---- for descriptions: `type.Field<&Forest::trees>("trees").Runtime();`
  /// Neither in files nor copied: each object starts with its own.
  Member& Runtime() { return isStored = false, *this; }
  /// A property that files set and copies take.
  Member& Stored() { return isStored = true, *this; }
  Member& AsProtected() { return visibility = Protected, *this; }
  Member& AsPrivate() { return visibility = Private, *this; }
  template <class A, class... X> Member& With(X&&... data) {
    attributes.push_back(std::unique_ptr<Attribute>(new A{std::forward<X>(data)...}));
    return *this;
  }

  // ---- for readers
  /// The declared type; for what refers to an object, that object's. Null for a method without a result.
  const Type* ValueType() const;
  bool CanWrite() const;  // also a method of one parameter
  template <class A> const A* Get() const {
    for (const auto& attribute : attributes) {
      if (auto* found = dynamic_cast<const A*>(attribute.get())) return found;
    }
    return nullptr;
  }

  // `object` is the address of the part that is an `owner`; static members need none. All of them throw
  // when the member cannot do it, or does not take such a value.
  void Read(void* object, Value& to) const {
    if (readPlace) [[likely]] {
      readPlace(*access, static_cast<char*>(object) + offset, to);
    } else if (readProperty) {
      readProperty(object, to);
    } else {
      ReadOther(to, object);
    }
  }
  void Write(void* object, const Value& from) const;
  Value Call(void* object, std::span<const Value> arguments) const;

  // ---- how it is reached
  using AnyFunction = void (*)();
  std::ptrdiff_t offset = 0;                                                   // of a field
  void* address = nullptr;                                                     // of a static field
  void (*readPlace)(const ValueAccess&, const void* place, Value&) = nullptr;  // a field's
  void (*readProperty)(void* object, Value&) = nullptr;
  AnyFunction function = nullptr;  // the method, or what sets the property
  bool (*callBy)(AnyFunction, void* object, const Value* arguments, Value& result) = nullptr;

 private:
  void ReadOther(Value& to, void* object) const;
};

/// The way from the address of an object to that of one of its bases.
struct Upcast {
  std::ptrdiff_t offset = 0;
  void* (*step)(void*) = nullptr;  // to a virtual base, which lies where the object says; `then` goes on
  const Upcast* then = nullptr;

  void* operator()(void* object) const {
    object = static_cast<char*>(object) + offset;
    return step ? (*then)(step(object)) : object;
  }
};

struct Type::Base {
  const Type* type;
  Upcast way;
};

/// A member as it was found from a type: looked up once, it serves every object of that type.
struct Accessor {
  Accessor() = default;
  Accessor(const Type* type, const Member* member, Upcast way) : type(type), member(member), way(way) {
    if (!member || !member->readPlace || way.step) return;
    readField_ = member->readPlace;
    access_ = member->access;
    offset_ = way.offset + member->offset;
  }

  const Type* type = nullptr;
  const Member* member = nullptr;
  Upcast way;

  explicit operator bool() const { return member; }
  const Member* operator->() const { return member; }

  /// Nothing without an object, unless the member is static.
  Value Get(const Value& object) const;
  /// Does nothing without an object, unless the member is static.
  void Set(const Value& object, const Value& value) const;
  Value Call(const Value& object, std::span<const Value> arguments) const;
  Value Call(const Value& object, std::initializer_list<Value> arguments) const {
    return Call(object, std::span(arguments.begin(), arguments.size()));
  }

  // The same for who has the object's address, without a detour.
  void Read(Seen object, Value& to) const {
    if (readField_ && object.type == type) [[likely]] {
      readField_(*access_, static_cast<const char*>(object.object) + offset_, to);
    } else {
      member->Read(Owner(object), to);
    }
  }
  void Write(Seen object, const Value& from) const { member->Write(Owner(object), from); }
  /// The part of the object to which the member belongs. Throws when the object is none of this type.
  void* Owner(Seen object) const {
    return object.type == type ? way(const_cast<void*>(object.object)) : OwnerInOther(object);
  }

 private:
  void* OwnerInOther(Seen object) const;

  // A field that lies at the same distance in each object of the type needs no other way.
  void (*readField_)(const ValueAccess&, const void* place, Value&) = nullptr;
  const ValueAccess* access_ = nullptr;
  std::ptrdiff_t offset_ = 0;
};

}  // namespace engine
