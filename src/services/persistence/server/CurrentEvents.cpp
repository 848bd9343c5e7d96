#include "engine/object/Static.h"
#include "engine/time/Clock.h"
#include "services/ads/MordaleAnalytics.h"
#include "services/persistence/server/Api.h"
#include "services/persistence/server/EventGetCurrentResponse.h"
#include "utility/runtime/Executor.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Server::Api {

namespace {

using engine::Clock;
using Events = std::vector<EventResponseData>;
using Callback = std::function<void(std::optional<Events>)>;

struct Addresses {
  std::string list, checksum;
  double silentUntil = 0;  // real seconds
};

/// Who has let the game wait for nothing would do so again, and is left alone for so long.
constexpr double kSilence = 60;  // seconds

const std::string& Look(std::string& known, const char* key) {
  if (known.empty()) known = MordaleAnalytics::ConfigValueForKey(key);
  return known;
}

void AskOutside(const char* what, const std::string& url,
                std::function<void(const std::string& body)> callback) {
  double& silentUntil = engine::Static<Addresses>().silentUntil;
  if (Clock::Current().RealSeconds() < silentUntil) throw std::runtime_error("nobody answers");
  engine::LogDetail("Asking " + url);
  Send(HttpGetRequestToOutside(url),
       [what, url, &silentUntil, callback = std::move(callback)](const Answer& answer) {
         if (answer.status != 200) {
           Logger::Log(what, "{0} answered: status {1} {2}", url, answer.status, answer.error);
         }
         if (answer.isLate) silentUntil = Clock::Current().RealSeconds() + kSilence;
         callback(answer.body);
       });
}

void GetCheckSum(std::function<void(const std::string&)> callback) {
  if (CHINA_CHECKSUM_URL().empty()) throw std::runtime_error("invalid url");
  AskOutside("GetCheckSum", CHINA_CHECKSUM_URL(), std::move(callback));
}

/// Not within the call, as any other answer.
void AnswerNoEvents(const Callback& callback) {
  Executor::Instance()->Delay(0, [callback] { callback({}); });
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
    AnswerNoEvents(callback);
    return;
  }
  try {
    AskOutside("GetChinaCurrentEvent", CHINA_EVENT_URL(), [checksum, callback](const std::string& body) {
      if (body.empty()) engine::LogInfo("invalid data");
      callback(body.empty() ? std::optional<Events>() : Read(body, checksum));
    });
  } catch (const std::exception&) {
    engine::LogInfo("Get request error");
    AnswerNoEvents(callback);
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
    AnswerNoEvents(callback);
  }
}

}  // namespace Corvane::Server::Api
