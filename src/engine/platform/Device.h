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
/// The number and the name of the thread that asks: "4711 (loader)". One without a name of its own carries
/// the program's, and says none.
std::string ThisThread();

}  // namespace engine
