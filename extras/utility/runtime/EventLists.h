#pragma once
#include "utility/runtime/MemberLists.h"

// The events that a class has, as MemberLists.h has its other members. They are fields to which files can
// wire calls, and stand among these as well.
namespace ElbrinExtra::ReflectionUtils {

/// What `getter` finds for a type. With `includeParentPrivate` it is asked for each of the base classes, the
/// furthest first, and each time only for what that class declares itself.
template <class T, class F>
std::vector<T> DoReflectGetAll(const engine::Type* type, std::int32_t flags, bool includeParentPrivate,
                               F getter) {
  constexpr std::int32_t kDeclaredOnly = 2;
  if (!type) return {};
  if (!includeParentPrivate) return getter(*type, flags);
  std::vector<T> all = DoReflectGetAll<T>(type->BaseClass(), flags, true, getter);
  for (const T& one : getter(*type, flags | kDeclaredOnly)) all.push_back(one);
  return all;
}

Members GetAllEvents(const engine::Type* type, std::int32_t flags, bool includeParentPrivate);
const Members& GetAllEvents_Cached(const engine::Type* type, std::int32_t flags, bool includeParentPrivate);
const CachedMembers& CachedEventInfos();

}  // namespace ElbrinExtra::ReflectionUtils
