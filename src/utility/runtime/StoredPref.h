#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// How the library keeps values in the preferences: a flag is the whole number 1 or 0, and true when it is
// greater than 0.

namespace StoredPref {

bool Has(std::string_view key);
bool Get(std::string_view key, bool otherwise);
std::int32_t Get(std::string_view key, std::int32_t otherwise);
float Get(std::string_view key, float otherwise);
std::string Get(std::string_view key, const std::string& otherwise);
void Set(std::string_view key, bool value);
void Set(std::string_view key, std::int32_t value);
void Set(std::string_view key, float value);
void Set(std::string_view key, const std::string& value);

}  // namespace StoredPref
