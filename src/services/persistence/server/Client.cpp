#include "services/persistence/server/Client.h"

#include "services/persistence/server/Api.h"
#include "services/persistence/server/EventGetCurrentResponse.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Server {

namespace {

void AnswerSuccess(const Client::Answered& onCompleted) {
  if (onCompleted) onCompleted(ResponseData::CreateFakeResponseData());
}

template <class Data>
void AnswerNetworkError(const char* what, const std::function<void(Data)>& onCompleted) {
  Logger::ServerLogError("Client", "Cannot {0}!", what);
  if (onCompleted) onCompleted(Data(EventGetCurrentResponse::NetworkErrorResponse()));
}

}  // namespace

void Client::GetChinaCurrentEvent(
    std::function<void(std::optional<std::vector<EventResponseData>>)> onCompleted) {
  Api::GetChinaCurrentEvent(std::move(onCompleted));
}

void Client::JoinEvent(const std::string&, const Answered& onCompleted) { AnswerSuccess(onCompleted); }
void Client::UpdateEventScore(const std::string&, double, const Answered& onCompleted) {
  AnswerSuccess(onCompleted);
}
void Client::ClaimEventReward(const std::string&, const Answered& onCompleted) { AnswerSuccess(onCompleted); }

void Client::GetCurrentEvent(const std::function<void(EventResponseData)>& onCompleted) {
  AnswerNetworkError("GetCurrentEvent", onCompleted);
}
void Client::RedeemEventReward(const std::string&,
                               const std::function<void(EventRedeemRewardResponseData)>& onCompleted) {
  AnswerNetworkError("RedeemEventReward", onCompleted);
}

}  // namespace Corvane::Server
