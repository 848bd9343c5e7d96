#include "engine/reflect/Member.h"

#include <stdexcept>

#include "engine/reflect/ValueAccess.h"

namespace engine {
namespace {

[[noreturn]] void Fail(const Member& member, const std::string& what) {
  throw std::invalid_argument(member.owner->FullName() + "." + member.name + " " + what);
}

[[noreturn]] void Refuse(const Member& member, const Value& value) {
  const Type* type = value.GetType();
  Fail(member, "does not take " + (type ? type->FullName() : std::string("nothing")));
}

}  // namespace

const Type* Member::ValueType() const { return access ? &access->type() : nullptr; }

bool Member::CanWrite() const {
  return kind == Field || (kind == Property && function) || (kind == Method && parameters.size() == 1);
}

void Member::ReadOther(Value& to, void* object) const {
  if (kind == Field) {
    access->Read(address, to);
  } else {
    to = Call(object, {});
  }
}

void Member::Write(void* object, const Value& from) const {
  if (!CanWrite()) Fail(*this, "cannot be set");
  Value ignored;
  const bool done = kind == Field
                        ? access->Write(isStatic ? address : static_cast<char*>(object) + offset, from)
                        : callBy(function, object, &from, ignored);
  if (!done) Refuse(*this, from);
}

Value Member::Call(void* object, std::span<const Value> arguments) const {
  if (kind != Method) Fail(*this, "is no method");
  if (arguments.size() != parameters.size()) {
    Fail(*this, "takes " + std::to_string(parameters.size()) + " arguments, not " +
                    std::to_string(arguments.size()));
  }
  Value result;
  if (!callBy(function, object, arguments.data(), result)) Fail(*this, "does not take these arguments");
  return result;
}

void* Accessor::OwnerInOther(Seen object) const {
  if (member->isStatic) return nullptr;
  void* part = object.type ? object.type->Cast(const_cast<void*>(object.object), *type) : nullptr;
  if (!part) Fail(*member, "is no member of " + (object.type ? object.type->FullName() : "nothing"));
  return way(part);
}

Value Accessor::Get(const Value& object) const {
  Value result;
  const Seen seen = object.See();
  if (seen.object || member->isStatic) Read(seen, result);
  return result;
}

void Accessor::Set(const Value& object, const Value& value) const {
  const Seen seen = object.See();
  if (seen.object || member->isStatic) Write(seen, value);
}

Value Accessor::Call(const Value& object, std::span<const Value> arguments) const {
  const Seen seen = object.See();
  return seen.object || member->isStatic ? member->Call(Owner(seen), arguments) : Value();
}

}  // namespace engine
