#include "engine/platform/Device.h"

#include <errno.h>
#include <pthread.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <random>

#include "engine/platform/Preferences.h"

namespace engine {

std::string DeviceId() {
  constexpr std::string_view key = "__device_id__";
  Preferences& preferences = Preferences::Current();
  if (!preferences.Has(key)) {
    std::random_device random;
    std::string id;
    for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[random() % 16];
    preferences.SetText(key, id);
  }
  return preferences.GetText(key);
}

std::string DeviceModel() {
  std::ifstream file("/sys/class/dmi/id/product_name");
  std::string model;
  std::getline(file, model);
  return model.empty() ? "PC" : model;
}

std::string SystemName() {
  utsname system{};
  return uname(&system) == 0 ? std::string(system.sysname) + " " + system.release : "Linux";
}

std::string DeviceLocale() {
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(variable);
    if (!value || !*value) continue;
    const std::string locale = value;  // de_AT.UTF-8
    return locale == "C" || locale == "POSIX" ? "" : locale.substr(0, locale.find_first_of(".@"));
  }
  return {};
}

std::string ThisThread() {
  char name[16] = {};
  pthread_getname_np(pthread_self(), name, sizeof name);
  if (std::string_view(program_invocation_short_name).starts_with(name)) *name = 0;
  return std::to_string(gettid()) + " (" + name + ")";
}

}  // namespace engine
