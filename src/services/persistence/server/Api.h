#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/platform/HttpRequest.h"
#include "services/persistence/server/EventResponseData.h"

/// The questions that the server knows.
namespace Corvane::Server::Api {

inline constexpr double DefaultTimeout = 5;  // seconds

/// Where the server is, with a slash at the end. "local:" is the one inside the game; empty: there is none.
std::string& URL();

// Where the files with the timed events are. They are kept once they are known.
const std::string& CHINA_EVENT_URL();
const std::string& CHINA_CHECKSUM_URL();

/// Fetches and checks the timed events. Without an answer there is nothing; an entry is an error when the
/// list does not come from who has the key.
void GetChinaCurrentEvent(std::function<void(std::optional<std::vector<EventResponseData>>)> callback);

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

/// The answer comes in a later frame, also from inside the game. Throws for what is no address.
void Send(const Question& question, std::function<void(const Answer&)> callback);

}  // namespace Corvane::Server::Api
