#include "utility/runtime/StoredPref.h"

#include "engine/platform/Preferences.h"

using engine::Preferences;

namespace StoredPref {

bool Has(std::string_view key) { return Preferences::Current().Has(key); }

bool Get(std::string_view key, bool otherwise) {
  return Preferences::Current().GetInt(key, otherwise ? 1 : 0) > 0;
}
std::int32_t Get(std::string_view key, std::int32_t otherwise) {
  return Preferences::Current().GetInt(key, otherwise);
}
float Get(std::string_view key, float otherwise) { return Preferences::Current().GetFloat(key, otherwise); }
std::string Get(std::string_view key, const std::string& otherwise) {
  return Preferences::Current().GetText(key, otherwise);
}

void Set(std::string_view key, bool value) { Preferences::Current().SetInt(key, value ? 1 : 0); }
void Set(std::string_view key, std::int32_t value) { Preferences::Current().SetInt(key, value); }
void Set(std::string_view key, float value) { Preferences::Current().SetFloat(key, value); }
void Set(std::string_view key, const std::string& value) { Preferences::Current().SetText(key, value); }

}  // namespace StoredPref
