#pragma once
#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/platform/HttpRequest.h"
#include "services/persistence/server/Authentication.h"
#include "services/persistence/server/EventResponseData.h"

namespace Corvane::Server {
class BackupResponse;
class EventAdjustResponse;
class EventClaimRewardResponse;
class EventGetCurrentResponse;
class EventRedeemRewardResponse;
class ForceUpdateResponse;
class ServerResponse;
class TimeResponse;
struct ProgressData;
}  // namespace Corvane::Server

/// The questions that the server knows.
namespace Corvane::Server::Api {

inline constexpr double DefaultTimeout = 5;  // seconds
inline constexpr std::int32_t API_VERSION = 2;

/// The server inside the game, one to try things on, and one that a developer has started with ./server.
inline constexpr const char *ProductionUrl = "local:", *SandboxUrl = "http://127.0.0.1:8081/",
                            *LocalUrl = "http://127.0.0.1:8080/";
/// Where the server is, with a slash at the end. Empty: there is none.
std::string& URL();

// Where the files with the timed events are. They are kept once they are known.
const std::string& CHINA_EVENT_URL();
const std::string& CHINA_CHECKSUM_URL();

/// Fetches and checks the timed events. Without an answer there is nothing, within the call when nobody can
/// be asked; an entry is an error when the list does not come from who has the key.
void GetChinaCurrentEvent(std::function<void(std::optional<std::vector<EventResponseData>>)> callback);

// ---- what only the game's own server is asked

inline constexpr const char *HANDSHAKE_ENDPOINT = "handshake", *LOGIN_ENDPOINT = "account/login",
                            *CLOUD_ENDPOINT = "cloudsave", *PROGRESS_ENDPOINT = "progress",
                            *PURCHASE_ENDPOINT = "purchase", *FORCE_UPDATE_ENDPOINT = "forceupdate",
                            *TIME_ENDPOINT = "time", *EVENT_CURRENT_ENDPOINT = "event/current",
                            *EVENT_ADJUST_ENDPOINT = "event/adjust", *EVENT_JOIN_ENDPOINT = "event/join",
                            *EVENT_UPDATE_ENDPOINT = "event/update",
                            *EVENT_CLAIM_REWARD_ENDPOINT = "event/claim",
                            *EVENT_REDEEM_REWARD_ENDPOINT = "event/redeem";

//
// Tokens, keys and games travel there: it has to be reached over https, or stand on this machine. Otherwise,
// and when nobody answers, the answer is a network error. `token` is that of the account.

template <class Response> using Answered = std::function<void(const Response&)>;

/// Its key, without which nobody can log in.
void Handshake(std::function<void(bool)> callback);
/// Begins a session, whose key signs all that follows. A failed one leaves the session before as it was. The
/// backup of the account is then ready in Client::CloudSave. One that cannot be read fails a change of
/// accounts, and one of a newer version any login, since the next upload would replace it.
void Login(const std::string& token, const std::string& attributionId,
           Authentication::AuthProvider authProvider, bool anonymous, bool getBackup,
           std::function<void(const BackupResponse&, const std::string& token)> callback);
void Time(Answered<TimeResponse> callback);
void ForceUpdate(Answered<ForceUpdateResponse> callback);
void CloudDownload(const std::string& token, Answered<BackupResponse> callback);
void CloudUpload(const std::string& token, const std::string& data, const nlohmann::json& metaData,
                 Answered<ServerResponse> callback);
void Progress(const ProgressData& progressData, const std::string& token, Answered<ServerResponse> callback);
void Purchase(const std::string& status, const std::string& productId, const std::string& transactionId,
              const std::string& currency, float price, float priceUSD, bool lte, const std::string& token,
              Answered<ServerResponse> callback);
void GetCurrentEvent(const std::string& token, Answered<EventGetCurrentResponse> callback);
void AdjustCurrentEvent(const std::string& token, float dt, Answered<EventAdjustResponse> callback);
void JoinEvent(const std::string& eventId, const std::string& token, Answered<ServerResponse> callback);
void UpdateEventScore(const std::string& eventId, double cashAcquired, const std::string& token,
                      Answered<ServerResponse> callback);
void ClaimEventReward(const std::string& eventId, const std::string& token,
                      Answered<EventClaimRewardResponse> callback);
void RedeemEventReward(const std::string& eventId, const std::string& token,
                       Answered<EventRedeemRewardResponse> callback);

// ---- how it is asked

using Question = engine::HttpRequest::Question;
using Answer = engine::HttpRequest::Answer;

// A token tells the server who asks.
Question HttpGetRequest(const std::string& endpoint, const std::string& query, const std::string& token = {},
                        double timeout = DefaultTimeout);
Question HttpGetRequestToOutside(const std::string& url, const std::string& token = {},
                                 double timeout = DefaultTimeout);
Question HttpPostRequest(const std::string& endpoint, const std::string& query,
                         std::vector<engine::HttpRequest::Field> fields, const std::string& token = {},
                         double timeout = DefaultTimeout);
/// For a form with a file.
Question HttpPostRequest(const std::string& endpoint, std::vector<engine::HttpRequest::Field> form,
                         const std::string& token = {}, double timeout = DefaultTimeout);

/// For developers: each value of an object in a line of its own, with its type.
std::string Dump(const nlohmann::json& data, int indent = 0);
/// The answer comes in a later frame, also from inside the game. Throws for what is no address.
void Send(const Question& question, std::function<void(const Answer&)> callback);

}  // namespace Corvane::Server::Api
