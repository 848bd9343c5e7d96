#include "utility/runtime/MemberLists.h"

#include <algorithm>

#include "engine/reflect/ValueAccess.h"

using engine::Accessor;
using engine::Member;
using engine::Type;
using engine::Value;

namespace ElbrinExtra::ReflectionUtils {
namespace {

enum Flag { kDeclaredOnly = 2, kInstance = 4, kStatic = 8, kPublic = 16, kNonPublic = 32 };
enum Kinds {
  kFields = 1 << Member::Field,
  kProperties = 1 << Member::Property,
  kMethods = 1 << Member::Method
};
constexpr int kAll = kFields | kProperties | kMethods;

Members Collect(int kinds, const Type* type, std::int32_t flags, bool includeParentPrivate) {
  if (!type) return {};
  Members members = type->AllMembers();
  const auto isOwn = [type](const Accessor& member) { return member->owner == type; };
  std::erase_if(members, [&](const Accessor& member) {
    if (!(kinds & 1 << member->kind)) return true;
    if (!(flags & (member->isStatic ? kStatic : kInstance))) return true;
    if (!(flags & (member->visibility == Member::Public ? kPublic : kNonPublic))) return true;
    if (includeParentPrivate || isOwn(member)) return false;
    return flags & kDeclaredOnly || member->isStatic || member->visibility == Member::Private;
  });
  if (!includeParentPrivate) std::stable_partition(members.begin(), members.end(), isOwn);
  return members;
}

template <int kinds> CachedMembers& Known() {
  static CachedMembers known;
  return known;
}
CachedNamedMembers& KnownByName() {
  static CachedNamedMembers known;
  return known;
}

template <int kinds>
const Members& CollectOnce(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return DoReflectGetAll_Cached(std::tuple(type, flags, includeParentPrivate), Known<kinds>(),
                                [&] { return Collect(kinds, type, flags, includeParentPrivate); });
}

}  // namespace

Members GetAllFields(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return Collect(kFields, type, flags, includeParentPrivate);
}
Members GetAllProperties(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return Collect(kProperties, type, flags, includeParentPrivate);
}
Members GetAllMethods(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return Collect(kMethods, type, flags, includeParentPrivate);
}
Members GetAllMembers(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return Collect(kAll, type, flags, includeParentPrivate);
}
Members GetMembers(const Type* type, std::string_view name, std::int32_t flags, bool includeParentPrivate) {
  Members members = Collect(kAll, type, flags, includeParentPrivate);
  std::erase_if(members, [name](const Accessor& member) { return member->name != name; });
  return members;
}

const Members& GetAllFields_Cached(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return CollectOnce<kFields>(type, flags, includeParentPrivate);
}
const Members& GetAllProperties_Cached(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return CollectOnce<kProperties>(type, flags, includeParentPrivate);
}
const Members& GetAllMethods_Cached(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return CollectOnce<kMethods>(type, flags, includeParentPrivate);
}
const Members& GetAllMembers_Cached(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return CollectOnce<kAll>(type, flags, includeParentPrivate);
}
const Members& GetMembers_Cached(const Type* type, std::string_view name, std::int32_t flags,
                                 bool includeParentPrivate) {
  return DoReflectGetAll_Cached(std::tuple(type, flags, includeParentPrivate, std::string(name)),
                                KnownByName(),
                                [&] { return GetMembers(type, name, flags, includeParentPrivate); });
}

const CachedMembers& CachedFieldInfos() { return Known<kFields>(); }
const CachedMembers& CachedPropInfos() { return Known<kProperties>(); }
const CachedMembers& CachedMethodInfos() { return Known<kMethods>(); }
const CachedMembers& CachedMemberInfos() { return Known<kAll>(); }
const CachedNamedMembers& CachedMemberInfosWithName() { return KnownByName(); }

Members GetDeepMemberInfos(const Type* t, const std::vector<std::string>& path, std::int32_t flags,
                           bool includeParentPrivate) {
  Members members;
  for (const std::string& name : path) {
    const Members& found = GetMembers_Cached(t, name, flags, includeParentPrivate);
    members.push_back(found.empty() ? Accessor() : found.front());
    t = GetMemberInfoReturnType(members.back());
  }
  return members;
}

const Type* GetMemberInfoReturnType(const Accessor& member) { return member ? member->ValueType() : nullptr; }

bool CanMemberInfoSetWithType(const Accessor& member, const Type& t) {
  if (!member) return false;
  const engine::ValueAccess* input = member->access;
  if (member->kind == Member::Method) input = member->parameters.empty() ? nullptr : member->parameters[0];
  return input && (input->kind == engine::ValueKind::Any || t.Is(input->type()));
}

Value GetMemberInfoValue(const Accessor& member, const Value& target) {
  return member && member->parameters.empty() ? member.Get(target) : Value();
}

void SetMemberInfoValue(const Accessor& member, const Value& target, const Value& value) {
  if (!member || (member->kind == Member::Property && !member->CanWrite())) return;
  member.Set(target, value);
}

bool HasImplicitConversion(const Type& base, const Type& target) {
  const auto standsFor = [](const Type& type, const Type& plain) {
    return type.Plain() && &type.Plain()->access->type() == &plain;
  };
  return standsFor(base, target) || standsFor(target, base);
}

}  // namespace ElbrinExtra::ReflectionUtils
