/*
 * Builds HTTP questions and sends them either to a network server or to the one inside the game.
 * The request builders put address, token and fields into a Question; Send then chooses by the
 * start of the address. Both ways run as routines on the Executor and deliver an Answer through
 * the callback in a later frame, so callers need not care which one replied.
 */
#include "services/persistence/server/Api.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/object/Static.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "services/persistence/server/host/EventFiles.h"
#include "services/persistence/time/TimeController.h"
#include "utility/runtime/Executor.h"

namespace Corvane::Server::Api {

namespace {

// Addresses that begin with this are answered inside the game; it is also the initial value of
// URL.
constexpr std::string_view kLocal = ProductionUrl;

struct Address {
  std::string text{kLocal};
};

/// The server inside the game has the game's clock.
engine::DateTime Now() {
  // Server time counts once it has been synchronized; until then the UTC time of the device has to
  // do.
  const TimeController& time = TimeController::Instance();
  return time.SyncedServerSeconds() > 0 ? time.ServerNow() : engine::Clock::Current().UtcNow();
}

// Name and callback are taken by value, because the routine goes on after Send has returned and
// its arguments are gone.
engine::Routine AnswerHere(std::string name, std::function<void(const Answer&)> callback) {
  // Keeps the callback from running while Send is still on the stack, just as with a real request.
  co_await engine::NextFrame();
  const std::string body = EventFiles::Read(name, Now());
  // EventFiles has no separate sign for a missing file: an empty body becomes status 404, anything
  // else 200.
  const Answer answer{.error = {}, .status = body.empty() ? 404 : 200, .body = body};
  callback(answer);
}

// Shares ownership of the request so that it lives until its result is delivered. Even a request
// that is done at once waits one frame.
engine::Routine WaitForAnswer(std::shared_ptr<engine::HttpRequest> request,
                              std::function<void(const Answer&)> callback) {
  do {
    co_await engine::NextFrame();
  } while (!request->IsDone());
  callback(request->Result());
}

}  // namespace

// Returns a reference, so assigning to it redirects the requests built afterwards; questions that
// already exist keep their address.
std::string& URL() { return engine::Static<Address>().text; }

Question HttpGetRequest(const std::string& endpoint, const std::string& query, const std::string& token,
                        double timeout) {
  Question question = HttpGetRequestToOutside(URL() + endpoint + "?" + query, token, timeout);
  question.followsRedirects = false;  // nobody else shall have what is sent there
  return question;
}
Question HttpGetRequestToOutside(const std::string& url, const std::string& token, double timeout) {
  Question question{.url = url, .timeout = timeout};
  if (!token.empty()) question.headers.emplace_back("Authorization", "Token " + token);
  return question;
}
Question HttpPostRequest(const std::string& endpoint, const std::string& query,
                         std::vector<engine::HttpRequest::Field> fields, const std::string& token,
                         double timeout) {
  // Takes token, timeout and the ban on redirects from the GET request; only the fields are added.
  Question question = HttpGetRequest(endpoint, query, token, timeout);
  question.fields = std::move(fields);
  return question;
}
Question HttpPostRequest(const std::string& endpoint, std::vector<engine::HttpRequest::Field> form,
                         const std::string& token, double timeout) {
  Question question = HttpPostRequest(endpoint, {}, std::move(form), token, timeout);
  // Sets the address again, since the call above leaves a bare "?" behind the endpoint when the
  // query is empty.
  question.url = URL() + endpoint;
  return question;
}

// Writes one line per value and indents nested objects by one more tab. {"a":{"b":1}} gives "a:"
// and below it, after a tab and a space, "b = <number>1".
std::string Dump(const nlohmann::json& data, int indent) {
  const std::string tabs(static_cast<std::size_t>(indent), '\t');
  std::string text;
  for (const auto& [key, value] : data.items()) {
    if (value.is_object()) {
      text += tabs + key + ":\n" + Dump(value, indent + 1);
    } else {
      // Strings appear without quotes. For the rest, invalid UTF-8 is replaced, as dump would
      // otherwise throw on it.
      const std::string shown = value.is_string()
                                    ? value.get<std::string>()
                                    : value.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
      text += engine::Format("{0} {1} = <{3}>{2}\n", tabs, key, shown, value.type_name());
    }
  }
  return text;
}

// An address of neither kind throws here and now, and the callback is then never called.
void Send(const Question& question, std::function<void(const Answer&)> callback) {
  const std::string& url = question.url;
  Executor* executor = Executor::Instance();
  // Tested before the schemes, so that a local address stays inside the game even if it begins
  // with http. What follows the prefix, a query included, is the name looked up in EventFiles.
  if (url.starts_with(kLocal)) {
    executor->StartRoutine(AnswerHere(url.substr(kLocal.size()), std::move(callback)));
  } else if (url.starts_with("http://") || url.starts_with("https://")) {
    executor->StartRoutine(
        WaitForAnswer(std::make_shared<engine::HttpRequest>(question), std::move(callback)));
  } else {
    throw std::invalid_argument("invalid url");
  }
}

}  // namespace Corvane::Server::Api
