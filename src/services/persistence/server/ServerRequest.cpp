#include "services/persistence/server/ServerRequest.h"

#include "app/world/Settings.h"
#include "app/world/Utils.h"
#include "engine/base/Random.h"
#include "engine/text/Format.h"
#include "services/persistence/server/Api.h"
#include "services/persistence/server/ProgressData.h"
#include "services/persistence/server/host/CryptoUtils.h"
#include "services/persistence/server/host/ReadJson.h"
#include "services/persistence/time/TimeController.h"

namespace Corvane::Server {

using nlohmann::json;

namespace {

/// With its own digits: 4.99, and not the 4.989999771118164 that a wider number makes of it.
double Plain(float value) {
  double plain = value;
  engine::ParseNumber(engine::ToText(value, "R"), plain);
  return plain;
}

}  // namespace

// ---- what they say

ServerRequest ServerRequest::CreateLoginRequest(const std::string& token, const std::string& attributionId,
                                                Authentication::AuthProvider authProvider, bool anonymous,
                                                bool getBackup) {
  return ServerRequest({{"token", token},
                        {"af_id", attributionId},
                        {"os", Settings::Os()},
                        {"device_id", Settings::DeviceId()},
                        {"device_model", Settings::DeviceModel()},
                        {"auth_provider", static_cast<std::int32_t>(authProvider)},
                        {"anonymous", anonymous},
                        {"backup", getBackup},
                        {"version", Settings::VersionCode()},
                        {"version_name", Settings::VersionName()},
                        {"bundle_id", ::Utils::GetPackageName()},
                        {"api_version", Api::API_VERSION}});
}

ServerRequest ServerRequest::CreateCloudUploadRequest(const std::string& data, const json& metaData) {
  return ServerRequest({{"meta", metaData}, {"signature", CryptoUtils::Sign(data)}});
}

ServerRequest ServerRequest::CreateProgressRequest(const ProgressData& progressData) {
  return ServerRequest({{"prestige", progressData.prestige},
                        {"machines", progressData.machines},
                        {"supervisors", progressData.supervisors},
                        {"orders", progressData.orders},
                        {"chests", progressData.chests},
                        {"premium_chests", progressData.premiumChests},
                        {"biz_chests", progressData.bizChests},
                        {"diamond_spent", engine::ToText(progressData.diamondSpent, "R")},
                        {"events", progressData.events},
                        {"payment_sum", Plain(progressData.paymentSum)},
                        {"play_time", Plain(progressData.playTime)},
                        {"rvs", progressData.rvs},
                        {"version_name", Settings::VersionName()},
                        {"version_code", Settings::VersionCode()},
                        {"os", Settings::Os()},
                        {"iaps", progressData.iaps}});
}

ServerRequest ServerRequest::CreatePurchaseRequest(const std::string& status, const std::string& productId,
                                                   const std::string& transactionId,
                                                   const std::string& currency, float price, float priceUSD,
                                                   bool lte) {
  return ServerRequest({{"os", Settings::Os()},
                        {"status", status},
                        {"product_id", productId},
                        {"transaction_id", transactionId},
                        {"currency", currency},
                        {"price", Plain(price)},
                        {"price_usd", Plain(priceUSD)},
                        {"lte", lte}});
}

ServerRequest ServerRequest::CreateForceUpdateRequest() {
  return ServerRequest({{"os", Settings::Os()},
                        {"version_name", Settings::VersionName()},
                        {"version_code", Settings::VersionCode()}});
}

ServerRequest ServerRequest::CreateEventJoinRequest(const std::string& eventId) {
  return ServerRequest({{"time", engine::ToText(TimeController::Instance().Now())}, {"eid", eventId}});
}
ServerRequest ServerRequest::CreateEventClaimRewardRequest(const std::string& eventId) {
  return CreateEventJoinRequest(eventId);
}
ServerRequest ServerRequest::CreateEventRedeemRewardRequest(const std::string& eventId) {
  return CreateEventJoinRequest(eventId).OverrideData({{"_v", Api::API_VERSION}});
}
ServerRequest ServerRequest::CreateEventUpdateScoreRequest(const std::string& eventId, double cashAcquired) {
  return CreateEventJoinRequest(eventId).OverrideData({{"cash_acquired", engine::ToText(cashAcquired, "R")}});
}

// ---- how they travel

ServerRequest& ServerRequest::OverrideData(const json& dataOverride) {
  if (dataOverride.is_object()) data_.update(dataOverride);
  return *this;
}

ServerRequest& ServerRequest::Build() {
  data_["nonce"] = engine::ToText(engine::Random::Shared().Value() * 100);
  // What is no proper text, such as the name of a machine, must not keep anybody out.
  q_ = CryptoUtils::Base64Encode(data_.dump(-1, ' ', false, json::error_handler_t::replace));
  s_ = CryptoUtils::Sign(q_);
  return *this;
}

json ServerRequest::DecodedQ() const {
  json data = ReadJson(CryptoUtils::Base64Decode(q_));
  return data.is_object() ? data : json();
}

std::string ServerRequest::Dump() const { return Api::Dump(DecodedQ()); }
std::string ServerRequest::Query() const { return "q=" + engine::EscapeForUrl(q_); }
std::string ServerRequest::SignedQuery() const { return Query() + "&s=" + engine::EscapeForUrl(s_); }

ServerRequest::Fields ServerRequest::SignedDataSession() const {
  Fields fields = SignedData();
  fields.push_back({"sk", CryptoUtils::Base64Encode(CryptoUtils::EncryptRSA(CryptoUtils::SessionKey()))});
  return fields;
}

}  // namespace Corvane::Server
