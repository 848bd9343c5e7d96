#include "services/persistence/server/EventGetCurrentResponse.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "services/persistence/server/host/EventFiles.h"
#include "services/persistence/server/host/ReadJson.h"
#include "services/persistence/time/TimeController.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Server {

using nlohmann::json;

EventGetCurrentResponse EventGetCurrentResponse::NetworkErrorResponse() {
  EventGetCurrentResponse response;
  response.isNetworkError_ = true;
  return response;
}

EventGetCurrentResponse EventGetCurrentResponse::CreateChinaEventGetCurrentResponse(const std::string& body,
                                                                                    std::string signature) {
  EventGetCurrentResponse response;
  engine::LogDetail("CreateChinaEventGetCurrentResponse:signature " + signature);
  try {
    if (signature.empty()) throw std::runtime_error("no checksum");
    const json list = ReadJson(body);
    if (!list.is_array() || list.empty()) throw std::runtime_error("no list");
    const double now = TimeController::Instance().CurrentServerSecondsSinceEpoch();
    std::vector<json> events;
    for (json event : list) {
      if (!event.is_object()) throw std::runtime_error("an entry that is no event");
      event["success"] = 1;
      event["current_time"] = now;
      events.push_back(std::move(event));
    }
    response.Choose(events.front());
    response.dataList_ = std::move(events);
    std::erase(signature, '\n');
    response.validSignature_ = signature == EventFiles::Checksum(body);
    if (!response.validSignature_) response.data_["e"] = 1;
  } catch (const std::exception& error) {
    Logger::Detail<EventGetCurrentResponse>("Parse error: {0} {1}", error.what(),
                                            engine::TypeName(typeid(error)));
    response.Choose(json::object());
  }
  return response;
}

}  // namespace Corvane::Server
