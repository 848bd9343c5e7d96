#include "utility/runtime/EventLists.h"

using engine::Type;

namespace ElbrinExtra::ReflectionUtils {
namespace {

CachedMembers& KnownEvents() {
  static CachedMembers known;
  return known;
}

}  // namespace

Members GetAllEvents(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return DoReflectGetAll<engine::Accessor>(type, flags, includeParentPrivate,
                                           [](const Type& one, std::int32_t oneFlags) {
                                             Members events = GetAllFields(&one, oneFlags, false);
                                             std::erase_if(events, [](const engine::Accessor& field) {
                                               return field->ValueType()->Kind() != engine::ValueKind::Wired;
                                             });
                                             return events;
                                           });
}

const Members& GetAllEvents_Cached(const Type* type, std::int32_t flags, bool includeParentPrivate) {
  return DoReflectGetAll_Cached(std::tuple(type, flags, includeParentPrivate), KnownEvents(),
                                [&] { return GetAllEvents(type, flags, includeParentPrivate); });
}

const CachedMembers& CachedEventInfos() { return KnownEvents(); }

}  // namespace ElbrinExtra::ReflectionUtils
