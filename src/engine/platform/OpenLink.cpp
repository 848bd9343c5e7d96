#include "engine/platform/OpenLink.h"

#include <spawn.h>
#include <sys/wait.h>

#include <algorithm>
#include <cctype>
#include <string_view>
#include <thread>

#include "engine/object/Log.h"

namespace engine {
namespace {

std::function<bool(const std::string&)>& Opener() {
  static std::function<bool(const std::string&)> opener;
  return opener;
}

bool IsLink(std::string_view address) {
  const auto isPlain = [](unsigned char c) { return c > ' ' && c != 0x7f; };
  if (!std::all_of(address.begin(), address.end(), isPlain)) return false;
  const auto begins = [address](std::string_view scheme) {
    return address.size() > scheme.size() &&
           std::equal(scheme.begin(), scheme.end(), address.begin(),
                      [](char a, char b) { return a == std::tolower(static_cast<unsigned char>(b)); });
  };
  return begins("https://") || begins("http://") || begins("mailto:");
}

/// Without a shell, which would read more into the address.
bool OpenOnDesktop(std::string address) {
  char program[] = "xdg-open";
  char* const arguments[] = {program, address.data(), nullptr};
  pid_t child = 0;
  if (posix_spawnp(&child, program, nullptr, nullptr, arguments, environ) != 0) {
    LogError("There is no program that opens links");
    return false;
  }
  std::thread([child] { waitpid(child, nullptr, 0); }).detach();
  return true;
}

}  // namespace

void SetLinkOpener(std::function<bool(const std::string&)> opener) { Opener() = std::move(opener); }

bool OpenLink(const std::string& address) {
  if (!IsLink(address)) {
    LogError("Only web and mail addresses can be opened");
    return false;
  }
  return Opener() ? Opener()(address) : OpenOnDesktop(address);
}

}  // namespace engine
