#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/text/Format.h"

namespace engine {
class Value;
}

/// Texts in the player's language, by key: `T::_("General/OK")`. None for a key that no language has.
namespace T {

std::optional<std::string> _(std::string_view key);
/// The same, with these values in their places; empty for such a key.
std::string Say(std::string_view key);
template <class... A> std::string Say(std::string_view key, const A&... values) {
  return engine::Format(Say(key), values...);
}
/// In English, whatever the player reads.
std::optional<std::string> _D(std::string_view key);
/// The same for entries that are no texts; nothing without the key.
engine::Value D(std::string_view key);

}  // namespace T
