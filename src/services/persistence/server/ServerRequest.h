#pragma once
#include <nlohmann/json.hpp>
#include <string>

#include "engine/platform/HttpRequest.h"
#include "services/persistence/server/Authentication.h"

namespace Corvane::Server {

struct ProgressData;

/// What the server is told, signed with the key of this session.
class ServerRequest {
 public:
  using Fields = std::vector<engine::HttpRequest::Field>;

  explicit ServerRequest(nlohmann::json data) : data_(std::move(data)) {}
  static ServerRequest CreateLoginRequest(const std::string& token, const std::string& attributionId,
                                          Authentication::AuthProvider authProvider, bool anonymous,
                                          bool getBackup);
  static ServerRequest CreateCloudUploadRequest(const std::string& data, const nlohmann::json& metaData);
  static ServerRequest CreateProgressRequest(const ProgressData& progressData);
  static ServerRequest CreatePurchaseRequest(const std::string& status, const std::string& productId,
                                             const std::string& transactionId, const std::string& currency,
                                             float price, float priceUSD, bool lte);
  static ServerRequest CreateForceUpdateRequest();
  static ServerRequest CreateEventJoinRequest(const std::string& eventId);
  static ServerRequest CreateEventClaimRewardRequest(const std::string& eventId);
  static ServerRequest CreateEventRedeemRewardRequest(const std::string& eventId);
  static ServerRequest CreateEventUpdateScoreRequest(const std::string& eventId, double cashAcquired);

  /// Replaces what has the same names.
  ServerRequest& OverrideData(const nlohmann::json& dataOverride);
  /// Adds a random number, so that no two look alike. Throws before a login.
  ServerRequest& Build();

  const std::string& Q() const { return q_; }  // all data, as Base64 text
  const std::string& S() const { return s_; }  // the signature of that
  nlohmann::json DecodedQ() const;             // null when it is no object

  std::string Dump() const;  // that, for people to read
  std::string Query() const;
  std::string SignedQuery() const;
  Fields Data() const { return {{"q", q_}}; }
  Fields SignedData() const { return {{"q", q_}, {"s", s_}}; }
  /// For a login: the key of the session travels along, for the eyes of the server alone.
  Fields SignedDataSession() const;

 private:
  std::string q_, s_;
  nlohmann::json data_;
};

}  // namespace Corvane::Server
