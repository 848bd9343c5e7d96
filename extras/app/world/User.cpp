#include "app/world/User.h"

#include <cstdlib>

#include "engine/object/Static.h"
#include "utility/core/HashCode.h"
#include "utility/runtime/GUIDAttribute.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/StoredPref.h"

namespace {

std::string FallbackUserID() {
  constexpr std::string_view key = "__FallbackUserID__";
  if (!StoredPref::Has(key)) StoredPref::Set(key, ElbrinExtra::GUIDAttribute::Generate());
  return StoredPref::Get(key, std::string());
}

}  // namespace

const User& User::Current() { return engine::Static<User>(); }

User::User() : id_(FallbackUserID()) {
  Logger::Log<User>("Current User: {0}, Segment = {1}", id_, Segment());
}

OrderedMap<std::string, std::string> User::Properties() const {
  OrderedMap<std::string, std::string> properties;
  properties["segment"] = SegmentName();
  return properties;
}

std::uint32_t User::RandomChoice(std::int32_t choices) const {
  const std::int64_t number = std::abs(std::int64_t{ElbrinExtra::HashCode(id_)});
  return static_cast<std::uint32_t>(choices == 0 ? number : number % choices);
}
