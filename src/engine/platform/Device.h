#pragma once
#include <string>

namespace engine {

/// Tells this installation from all others. It is drawn once and kept in the preferences.
std::string DeviceId();
/// What the maker calls the machine.
std::string DeviceModel();
/// The operating system and its version.
std::string SystemName();
/// The user's language and country, such as "de_AT"; empty when the system has none.
std::string DeviceLocale();

}  // namespace engine
