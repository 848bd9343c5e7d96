#include "services/persistence/SecuredPreferencesCheck.h"

#include <limits>

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Log.h"
#include "engine/platform/Preferences.h"
#include "engine/text/Format.h"
#include "services/persistence/Cryptor.h"
#include "services/persistence/SecuredPreferences.h"
#include "utility/runtime/TimeUtils.h"

namespace Corvane::Settings {

namespace {

constexpr int kSteps = 10'000;

/// From -1 to 1.
float Spread() { return (engine::Random::Shared().Value() - 0.5f) * 2; }

template <class T, class Set, class Get> void Check(const char* key, Set set, Get get, T (*draw)()) {
  for (int i = 0; i < kSteps; ++i) {
    const T written = draw();
    set(key, written);
    const T read = get(key, T());
    if (read != written) engine::LogError(engine::Format("{0} {1} vs {2}", key, written, read));
  }
}

std::int64_t TicksToEncrypt(const AbstractCryptor& cryptor, const Bytes& data) {
  const std::int64_t start = TimeUtils::CurrentTicks();
  for (int i = 0; i < kSteps; ++i) cryptor.Encrypt(data);
  return TimeUtils::CurrentTicks() - start;
}

}  // namespace

void TestSecuredPrefs() {
  SecuredPrefsSetBool("a_bool", true);
  if (!SecuredPrefsGetBool("a_bool", false)) engine::LogError("a_bool");
  Check<std::int32_t>("a_int", SecuredPrefsSetInt, SecuredPrefsGetInt, [] {
    using Limits = std::numeric_limits<std::int32_t>;
    return engine::Random::Shared().Range(Limits::min(), Limits::max());
  });
  Check<float>("a_float", SecuredPrefsSetFloat, SecuredPrefsGetFloat,
               [] { return Spread() * std::numeric_limits<float>::max(); });
  Check<std::int64_t>("a_long", SecuredPrefsSetLong, SecuredPrefsGetLong,
                      [] { return engine::ToLong(Spread() * 0x1p63f); });
  Check<double>("a_double", SecuredPrefsSetDouble, SecuredPrefsGetDouble,
                [] { return Spread() * std::numeric_limits<double>::max(); });
  Check<std::string>("a_string", SecuredPrefsSetString, SecuredPrefsGetString,
                     [] { return engine::ToText(Spread() * 1e6, "0.00000000"); });
  engine::Preferences::Current().Flush();
  engine::LogInfo("Finish Testing");
}

void PerformanceTests() {
  constexpr std::string_view key = "k3y0f16letters00";
  Bytes data(100);
  for (std::uint8_t& byte : data) byte = static_cast<std::uint8_t>(engine::ToInt(Spread() * 255));
  const std::int64_t standard = TicksToEncrypt(StandardCryptor(key), data);
  const std::int64_t simple = TicksToEncrypt(SimpleCryptor(key), data);
  engine::LogInfo(engine::Format("{0}: {1}/{2}", "Standard", standard, TimeUtils::TicksToSeconds(standard)));
  engine::LogInfo(engine::Format("{0}: {1}/{2}", "Simple", simple, TimeUtils::TicksToSeconds(simple)));
}

}  // namespace Corvane::Settings
