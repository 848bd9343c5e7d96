/*
 * Stores typed preferences under encrypted keys with encrypted values. Each public function fixes
 * a type and hands over to Set or Get, which encrypt the key with the one shared cryptor before
 * they touch the platform's preferences. The lookup works only because encrypting the same key
 * gives the same text every time.
 */
#include "services/persistence/SecuredPreferences.h"

#include "engine/platform/Preferences.h"
#include "services/persistence/Cryptor.h"

namespace Corvane::Settings {

namespace {

engine::Preferences& Prefs() { return engine::Preferences::Current(); }

template <class T> void Set(std::string_view key, T value) {
  Prefs().SetText(Cryptor().Encrypt(key), Cryptor().Encrypt(value));
}

// The member pointer picks the decryption that belongs to T, so a value should be read back as the
// type it was written with.
template <class T>
T Get(std::string_view key, T (AbstractCryptor::*decrypt)(std::string_view) const, T otherwise) {
  const std::string text = Prefs().GetText(Cryptor().Encrypt(key));
  // A missing entry shows as empty text, which is never passed to decryption.
  return text.empty() ? otherwise : (Cryptor().*decrypt)(text);
}

}  // namespace

const SimpleCryptor& Cryptor() {
  // sizeof counts the terminating zero of the literal, so this demands exactly 16 characters and
  // stops the build otherwise.
  static_assert(sizeof PREFERENCES_KEY == 16 + 1);
  // Built on the first call and shared from then on; the language makes this initialization happen
  // once even with several threads.
  static const SimpleCryptor cryptor(PREFERENCES_KEY);
  return cryptor;
}

bool SecuredPrefsHasKey(std::string_view key) { return Prefs().Has(Cryptor().Encrypt(key)); }
void SecuredPrefsDeleteKey(std::string_view key) { Prefs().Remove(Cryptor().Encrypt(key)); }

void SecuredPrefsSetString(std::string_view key, std::string_view value) { Set(key, value); }
void SecuredPrefsSetInt(std::string_view key, std::int32_t value) { Set(key, value); }
void SecuredPrefsSetLong(std::string_view key, std::int64_t value) { Set(key, value); }
void SecuredPrefsSetFloat(std::string_view key, float value) { Set(key, value); }
void SecuredPrefsSetDouble(std::string_view key, double value) { Set(key, value); }
void SecuredPrefsSetBool(std::string_view key, bool value) { Set(key, value); }

// The fallback is copied into a string, so the caller's view has to last only for the call.
std::string SecuredPrefsGetString(std::string_view key, std::string_view otherwise) {
  return Get<std::string>(key, &AbstractCryptor::Decrypt, std::string(otherwise));
}
std::int32_t SecuredPrefsGetInt(std::string_view key, std::int32_t otherwise) {
  return Get(key, &AbstractCryptor::DecryptInt, otherwise);
}
std::int64_t SecuredPrefsGetLong(std::string_view key, std::int64_t otherwise) {
  return Get(key, &AbstractCryptor::DecryptLong, otherwise);
}
float SecuredPrefsGetFloat(std::string_view key, float otherwise) {
  return Get(key, &AbstractCryptor::DecryptFloat, otherwise);
}
double SecuredPrefsGetDouble(std::string_view key, double otherwise) {
  return Get(key, &AbstractCryptor::DecryptDouble, otherwise);
}
bool SecuredPrefsGetBool(std::string_view key, bool otherwise) {
  return Get(key, &AbstractCryptor::DecryptBool, otherwise);
}

}  // namespace Corvane::Settings
