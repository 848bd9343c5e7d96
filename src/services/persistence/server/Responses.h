#pragma once
#include "services/persistence/server/ServerResponse.h"
#include "services/persistence/server/host/CryptoUtils.h"

// Answers from which only a few values are read.

namespace Corvane::Server {

namespace Api {
/// The server's public key, which is in use from then on.
class HandshakeResponse : public ServerResponse {
 public:
  explicit HandshakeResponse(const engine::HttpRequest::Answer& answer) : ServerResponse(answer) {
    if (!PublicKey().empty()) CryptoUtils::PublicKey() = PublicKey();
  }
  std::string PublicKey() const { return GetString("r/public_key"); }
};
}  // namespace Api

class TimeResponse : public ServerResponse {
 public:
  using ServerResponse::ServerResponse;
  std::int64_t T0() const { return GetLong("r/t0"); }
  double T1() const { return GetDouble("r/t1"); }
};

class ForceUpdateResponse : public ServerResponse {
 public:
  using ServerResponse::ServerResponse;
  std::string VersionName() const { return GetString("r/version_name"); }
  std::int32_t VersionCode() const { return GetInt("r/version_code"); }
  std::int32_t Updated() const { return GetInt("r/updated"); }
  std::string Message() const { return GetString("r/msg"); }
};

class EventClaimRewardResponse : public ServerResponse {
 public:
  using ServerResponse::ServerResponse;
  bool Claimed() const { return GetInt("r/claimed") > 0; }
};

}  // namespace Corvane::Server
