#include "engine/text/Format.h"
#include "services/persistence/server/Api.h"
#include "services/persistence/server/BackupResponse.h"
#include "services/persistence/server/Client.h"
#include "services/persistence/server/EventGetCurrentResponse.h"
#include "services/persistence/server/Responses.h"
#include "services/persistence/server/ServerRequest.h"
#include "utility/runtime/Executor.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/TimeUtils.h"

namespace Corvane::Server::Api {

namespace {

/// Nobody can listen on the way there.
bool IsPrivate(const std::string& url) {
  return url.starts_with("https://") || url.starts_with(ProductionUrl) ||
         (url.starts_with("http://") && engine::IsOnThisMachine(url));
}

/// Not within the call, as any other answer.
template <class F> void AnswerNothing(F answer) {
  Executor::Instance()->Delay(0, [answer] { answer(Answer{.error = "nobody was asked"}); });
}

template <class Response> void Ask(const Question& question, const Answered<Response>& callback) {
  const auto answer = [callback](const Answer& answer) {
    const Response response(answer);
    if (callback) callback(response);
  };
  if (IsPrivate(question.url)) return Send(question, answer);
  Logger::ServerLogError("Api", "The server can't be asked: it is not reached over https");
  AnswerNothing(answer);
}

/// `make` gives the request, which cannot be signed before a login.
template <class Response, class F>
void Post(const char* endpoint, const std::string& token, const Answered<Response>& callback, F make) {
  Ask<Response>(HttpPostRequest(endpoint, {}, make().Build().SignedData(), token), callback);
}

/// What an event is asked: the version of its questions, and more.
std::string Version() { return "_v=" + engine::ToText(API_VERSION); }

}  // namespace

void Handshake(std::function<void(bool)> callback) {
  Ask<HandshakeResponse>(HttpGetRequest(HANDSHAKE_ENDPOINT, {}),
                         [callback](const HandshakeResponse& response) {
                           if (callback) callback(response.IsSuccess() && response.ValidSignature());
                         });
}

void Login(const std::string& token, const std::string& attributionId,
           Authentication::AuthProvider authProvider, bool anonymous, bool getBackup,
           std::function<void(const BackupResponse&, const std::string& token)> callback) {
  const std::string before = CryptoUtils::SessionKey();
  CryptoUtils::CreateSessionKey();
  const auto answer = [=](LoginResponse response) {
    const std::string& backup = response.Data();
    const auto& player = Client::Instance().Auth;
    const bool isChange = player && player->IsSignedIn();
    bool isGood = false;
    try {
      isGood = response.IsTrusted() &&
               (Client::Instance().CloudSave().Deserialize(backup) || backup.empty() || !isChange);
    } catch (const NewerVersionError& error) {
      Logger::ServerLogError("Api", "Nobody can log in: {0}", error.what());
    }
    if (!isGood) {
      response.Refuse();
      CryptoUtils::SessionKey() = before;
    }
    if (callback) callback(response, token);
  };
  try {
    Client::Instance().CloudSave();  // throws where nothing could take a backup
    auto request =
        ServerRequest::CreateLoginRequest(token, attributionId, authProvider, anonymous, getBackup);
    Ask<LoginResponse>(HttpPostRequest(LOGIN_ENDPOINT, {}, request.Build().SignedDataSession()), answer);
  } catch (const std::exception& error) {
    Logger::ServerLogError("Api", "Nobody can log in: {0}", error.what());
    AnswerNothing(answer);
  }
}

void Time(Answered<TimeResponse> callback) {
  Ask(HttpGetRequest(TIME_ENDPOINT, "t0=" + engine::ToText(TimeUtils::CurrentTicks())), callback);
}
void ForceUpdate(Answered<ForceUpdateResponse> callback) {
  Post(FORCE_UPDATE_ENDPOINT, {}, callback, &ServerRequest::CreateForceUpdateRequest);
}

void CloudDownload(const std::string& token, Answered<BackupResponse> callback) {
  Ask(HttpGetRequest(CLOUD_ENDPOINT, {}, token), callback);
}
void CloudUpload(const std::string& token, const std::string& data, const nlohmann::json& metaData,
                 Answered<ServerResponse> callback) {
  auto fields = ServerRequest::CreateCloudUploadRequest(data, metaData).Build().SignedData();
  fields.push_back({"data", data, /*isFile=*/true});
  Ask(HttpPostRequest(CLOUD_ENDPOINT, std::move(fields), token), callback);
}
void Progress(const ProgressData& progressData, const std::string& token, Answered<ServerResponse> callback) {
  Post(PROGRESS_ENDPOINT, token, callback,
       [&] { return ServerRequest::CreateProgressRequest(progressData); });
}
void Purchase(const std::string& status, const std::string& productId, const std::string& transactionId,
              const std::string& currency, float price, float priceUSD, bool lte, const std::string& token,
              Answered<ServerResponse> callback) {
  Post(PURCHASE_ENDPOINT, token, callback, [&] {
    return ServerRequest::CreatePurchaseRequest(status, productId, transactionId, currency, price, priceUSD,
                                                lte);
  });
}

// ---- events

void GetCurrentEvent(const std::string& token, Answered<EventGetCurrentResponse> callback) {
  Ask(HttpGetRequest(EVENT_CURRENT_ENDPOINT, Version(), token), callback);
}
void AdjustCurrentEvent(const std::string& token, float dt, Answered<EventAdjustResponse> callback) {
  Ask(HttpGetRequest(EVENT_ADJUST_ENDPOINT, Version() + "&dt=" + engine::ToText(dt), token), callback);
}
void JoinEvent(const std::string& eventId, const std::string& token, Answered<ServerResponse> callback) {
  Post(EVENT_JOIN_ENDPOINT, token, callback, [&] { return ServerRequest::CreateEventJoinRequest(eventId); });
}
void UpdateEventScore(const std::string& eventId, double cashAcquired, const std::string& token,
                      Answered<ServerResponse> callback) {
  Post(EVENT_UPDATE_ENDPOINT, token, callback,
       [&] { return ServerRequest::CreateEventUpdateScoreRequest(eventId, cashAcquired); });
}
void ClaimEventReward(const std::string& eventId, const std::string& token,
                      Answered<EventClaimRewardResponse> callback) {
  Post(EVENT_CLAIM_REWARD_ENDPOINT, token, callback,
       [&] { return ServerRequest::CreateEventClaimRewardRequest(eventId); });
}
void RedeemEventReward(const std::string& eventId, const std::string& token,
                       Answered<EventRedeemRewardResponse> callback) {
  Post(EVENT_REDEEM_REWARD_ENDPOINT, token, callback,
       [&] { return ServerRequest::CreateEventRedeemRewardRequest(eventId); });
}

}  // namespace Corvane::Server::Api
