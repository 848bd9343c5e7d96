#include "services/persistence/server/host/EventFiles.h"

#include <nlohmann/json.hpp>

#include "services/persistence/server/host/CryptoUtils.h"

namespace Corvane::Server::EventFiles {

using engine::DateTime;

namespace {

constexpr std::int64_t kWeek = 7 * 24 * 3600;  // seconds

/// One event, which begins anew every Monday.
std::string List(DateTime now) {
  const DateTime firstMonday = DateTime::Of(1970, 1, 5);
  const auto week = static_cast<std::int64_t>((now - firstMonday).TotalSeconds()) / kWeek;
  const std::int64_t start = (firstMonday - DateTime::Of(1970, 1, 1)).Days() * 24 * 3600 + week * kWeek;
  return nlohmann::json::array({{{"id", "mill-" + std::to_string(week)},
                                 {"client_event_id", "mill"},
                                 {"start_time", start},
                                 {"end_time", start + kWeek}}})
      .dump();
}

}  // namespace

std::string Read(std::string_view name, DateTime now) {
  if (name == kList) return List(now);
  if (name == kChecksum) return Checksum(List(now)) + "\n";
  return {};
}

std::string Checksum(std::string_view list) {
  return CryptoUtils::Sign(CryptoUtils::GenerateKey(EVENT_KEY_FIRST, EVENT_KEY_SECOND), list);
}

}  // namespace Corvane::Server::EventFiles
