#include "engine/object/Static.h"
#include "services/ads/MordaleAnalytics.h"
#include "services/persistence/server/Api.h"
#include "services/persistence/server/EventGetCurrentResponse.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Server::Api {

namespace {

using Events = std::vector<EventResponseData>;
using Callback = std::function<void(std::optional<Events>)>;

struct Addresses {
  std::string list, checksum;
};

const std::string& Look(std::string& known, const char* key) {
  if (known.empty()) known = MordaleAnalytics::ConfigValueForKey(key);
  return known;
}

void AskOutside(const char* what, const std::string& url,
                std::function<void(const std::string& body)> callback) {
  engine::LogDetail(engine::Format("[{0}] Asking {1}", what, url));
  Send(HttpGetRequestToOutside(url), [what, url, callback = std::move(callback)](const Answer& answer) {
    if (answer.status != 200) {
      Logger::Log(what, "{0} answered: status {1} {2}", url, answer.status, answer.error);
    }
    callback(answer.body);
  });
}

void GetCheckSum(std::function<void(const std::string&)> callback) {
  if (CHINA_CHECKSUM_URL().empty()) throw std::runtime_error("invalid url");
  AskOutside("GetCheckSum", CHINA_CHECKSUM_URL(), [callback = std::move(callback)](const std::string& body) {
    engine::LogDetail("GetCheckSum:GetResponseBody " + body);
    callback(body);
  });
}

Events Read(const std::string& body, const std::string& checksum) {
  auto response = EventGetCurrentResponse::CreateChinaEventGetCurrentResponse(body, checksum);
  Events events;
  for (const nlohmann::json& event : response.DataList()) {
    response.Choose(event);
    events.emplace_back(response);
  }
  return events;
}

void GetList(const std::string& checksum, const Callback& callback) {
  if (CHINA_EVENT_URL().empty()) {
    engine::LogInfo("invalid url");
    return callback({});
  }
  const auto answer = [checksum, callback](const std::string& body) {
    engine::LogDetail("EventGetCurrent: GetChinaCurrentEvent: You");
    if (body.empty()) {
      engine::LogInfo("invalid data");
      return callback({});
    }
    engine::LogDetail("EventGetCurrent: GetChinaCurrentEvent:GetResponseBody " + body);
    callback(Read(body, checksum));
  };
  try {
    engine::LogDetail("EventGetCurrent: GetChinaCurrentEvent: Hey");
    AskOutside("GetChinaCurrentEvent", CHINA_EVENT_URL(), answer);
  } catch (const std::exception&) {
    engine::LogInfo("Get request error");
    callback({});
  }
}

}  // namespace

const std::string& CHINA_EVENT_URL() { return Look(engine::Static<Addresses>().list, "event_url"); }
const std::string& CHINA_CHECKSUM_URL() {
  return Look(engine::Static<Addresses>().checksum, "check_sum_url");
}

void GetChinaCurrentEvent(Callback callback) {
  try {
    GetCheckSum([callback](const std::string& checksum) { GetList(checksum, callback); });
  } catch (const std::exception& error) {
    Logger::Log("GetChinaCurrentEvent", "Exception {0}", error.what());
    callback({});
  }
}

}  // namespace Corvane::Server::Api
