#include "services/ads/MordaleAnalytics.h"

#include "services/persistence/server/Api.h"
#include "services/persistence/server/host/EventFiles.h"

using namespace Corvane::Server;

std::string MordaleAnalytics::ConfigValueForKey(std::string_view key, std::string_view defaultValue) {
  const std::string& server = Api::URL();
  if (!server.empty() && key == "event_url") return server + EventFiles::kList;
  if (!server.empty() && key == "check_sum_url") return server + EventFiles::kChecksum;
  return std::string(defaultValue);
}
