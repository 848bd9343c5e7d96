#include "services/persistence/server/ServerRequest.h"

#include "engine/base/Random.h"
#include "engine/text/Format.h"
#include "services/persistence/server/ReadJson.h"
#include "services/persistence/server/host/CryptoUtils.h"

namespace Corvane::Server {

using nlohmann::json;

ServerRequest& ServerRequest::OverrideData(const json& dataOverride) {
  if (dataOverride.is_object()) data_.update(dataOverride);
  return *this;
}

ServerRequest& ServerRequest::Build() {
  data_["nonce"] = engine::ToText(engine::Random::Shared().Value() * 100);
  q_ = CryptoUtils::Base64Encode(data_.dump());
  s_ = CryptoUtils::Sign(q_);
  return *this;
}

json ServerRequest::DecodedQ() const {
  json data = ReadJson(CryptoUtils::Base64Decode(q_));
  return data.is_object() ? data : json();
}

std::string ServerRequest::Query() const { return "q=" + engine::EscapeForUrl(q_); }
std::string ServerRequest::SignedQuery() const { return Query() + "&s=" + engine::EscapeForUrl(s_); }

ServerRequest::Fields ServerRequest::SignedDataSession() const {
  Fields fields = SignedData();
  fields.push_back({"sk", CryptoUtils::Base64Encode(CryptoUtils::EncryptRSA(CryptoUtils::SessionKey()))});
  return fields;
}

}  // namespace Corvane::Server
