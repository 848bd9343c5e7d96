/*
 * Declares free functions for reading and writing encrypted preferences, one pair for each
 * supported type. Setter and getter of the same type belong together.
 */
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Preferences whose keys and values nobody reads or edits by chance.

namespace Corvane::Settings {

// Only declared, so whoever calls methods of the cryptor has to include its definition.
class SimpleCryptor;

const SimpleCryptor& Cryptor();

bool SecuredPrefsHasKey(std::string_view key);
void SecuredPrefsDeleteKey(std::string_view key);

void SecuredPrefsSetString(std::string_view key, std::string_view value);
void SecuredPrefsSetInt(std::string_view key, std::int32_t value);
void SecuredPrefsSetLong(std::string_view key, std::int64_t value);
void SecuredPrefsSetFloat(std::string_view key, float value);
void SecuredPrefsSetDouble(std::string_view key, double value);
void SecuredPrefsSetBool(std::string_view key, bool value);

// Every getter returns `otherwise` when nothing is stored under the key or the stored text is
// empty.
std::string SecuredPrefsGetString(std::string_view key, std::string_view otherwise);
std::int32_t SecuredPrefsGetInt(std::string_view key, std::int32_t otherwise);
std::int64_t SecuredPrefsGetLong(std::string_view key, std::int64_t otherwise);
float SecuredPrefsGetFloat(std::string_view key, float otherwise);
double SecuredPrefsGetDouble(std::string_view key, double otherwise);
bool SecuredPrefsGetBool(std::string_view key, bool otherwise);

}  // namespace Corvane::Settings
