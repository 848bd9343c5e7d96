#include "services/persistence/server/ServerResponse.h"

#include "engine/text/Format.h"
#include "services/persistence/server/Api.h"
#include "services/persistence/server/Client.h"
#include "services/persistence/server/host/CryptoUtils.h"
#include "services/persistence/server/host/ReadJson.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Server {

using nlohmann::json;

namespace {

json ObjectOrNothing(json data) { return data.is_object() ? data : json::object(); }

template <class T> T Number(const std::string& text, T otherwise) {
  engine::ParseNumber(text, otherwise);
  return otherwise;
}

}  // namespace

ServerResponse::ServerResponse(const engine::HttpRequest::Answer& answer)
    : isNetworkError_(!answer.error.empty()),
      validSignature_(true),
      responseCode_(answer.status),
      networkError_(answer.error) {
  if (isNetworkError_) return;
  body_ = answer.body;
  // Never what it says: that may be somebody's account.
  Logger::Detail<ServerResponse>("Status {0}, {1} bytes", responseCode_, body_.size());
  try {
    data_ = ObjectOrNothing(ReadJson(body_));
  } catch (const std::exception& error) {
    Logger::ServerLogError<ServerResponse>("The answer can't be read: {0}", error.what());
  }
  if (Signed()) ReadSigned();
  switch (ErrorCode()) {
    case Server::ErrorCode::ErrorSessionExpired:
    case Server::ErrorCode::ErrorSessionNotFound:
    case Server::ErrorCode::ErrorSessionKeyNotFound:
      Client::Instance().OnSessionExpired(ErrorCode());
      break;
    default:
      break;
  }
}

void ServerResponse::ReadSigned() {
  validSignature_ = false;
  if (!data_.contains("r")) return;
  json& result = data_["r"];
  try {
    const std::string text = result.get<std::string>();
    validSignature_ = CryptoUtils::Sign(text) == Signature();
    result = ObjectOrNothing(ReadJson(CryptoUtils::Base64Decode(text)));
  } catch (const std::exception&) {
    result = json::object();
  }
}

ServerResponse ServerResponse::NetworkErrorResponse() {
  ServerResponse response;
  response.isNetworkError_ = true;
  return response;
}

/// Null when there is no such place.
const json* ServerResponse::Find(std::string_view path) const {
  const json* place = &data_;
  for (;;) {
    const std::size_t end = std::min(path.find('/'), path.size());
    if (!place->is_object()) return nullptr;
    const auto found = place->find(std::string(path.substr(0, end)));
    if (found == place->end()) return nullptr;
    place = &*found;
    if (end == path.size()) return place;
    path.remove_prefix(end + 1);
  }
}

std::string ServerResponse::GetString(std::string_view path, std::string_view otherwise) const {
  const json* value = Find(path);
  if (value && value->is_string()) return value->get<std::string>();
  if (value && value->is_boolean()) return engine::ToText(value->get<bool>());
  if (value && value->is_number_float()) return engine::ToText(value->get<double>(), "R");
  if (value && value->is_number_unsigned()) return engine::ToText(value->get<std::uint64_t>());
  if (value && value->is_number()) return engine::ToText(value->get<std::int64_t>());
  return std::string(otherwise);
}

std::int32_t ServerResponse::GetInt(std::string_view path, std::int32_t otherwise) const {
  return Number(GetString(path), otherwise);
}
std::int64_t ServerResponse::GetLong(std::string_view path, std::int64_t otherwise) const {
  return Number(GetString(path), otherwise);
}
float ServerResponse::GetFloat(std::string_view path, float otherwise) const {
  return Number(GetString(path), otherwise);
}
double ServerResponse::GetDouble(std::string_view path, double otherwise) const {
  return Number(GetString(path), otherwise);
}

json ServerResponse::GetList(std::string_view path) const {
  const json* list = Find(path);
  return list && list->is_array() ? *list : json::array();
}
std::string ServerResponse::Dump() const { return Api::Dump(data_); }

}  // namespace Corvane::Server
