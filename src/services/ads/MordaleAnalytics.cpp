#include "services/ads/MordaleAnalytics.h"

#include <nlohmann/json.hpp>

#include "services/ads/IPartner.h"

namespace MordaleAnalytics {
void SetLogEnabled(bool enabled) { IPartner::Ask("setLogEnabled", enabled); }
void OnEnterGame() { IPartner::Ask("onEnterGame"); }
void OnEnterLaunchLoading() { IPartner::Ask("onEnterLaunchLoading"); }
void SetUserGuideByStep(const std::string& step) { IPartner::Ask("onUserGuideStep", step); }
void SetUserLevel(std::int32_t level) { IPartner::Ask("setUserLevel", level); }
void StartLevel(const std::string& level) { IPartner::Ask("startLevel", level); }
void FinishLevel(const std::string& level) { IPartner::Ask("finishLevel", level); }
void FailLevel(const std::string& level) { IPartner::Ask("failLevel", level); }
void ShowIapProduct(const std::string& goodsId) { IPartner::Ask("showIapProduct", goodsId); }
void SendIapReward(const std::string& step, const std::string& orderId) {
  IPartner::Ask("sendIapReward", step, orderId);
}
void SetUserId(const std::string& userId) { IPartner::Ask("setCpUserId", userId); }

/// Two events have methods of their own.
void Event(const std::string& eventId) {
  if (eventId == "qb_enter_game") return OnEnterGame();
  if (eventId == "qb_enter_launch_loading") return OnEnterLaunchLoading();
  IPartner::Ask("event", eventId);
}
void Event(const std::string& eventId, const Attributes& attributes) {
  IPartner::Ask("eventMap", eventId, ToJson(attributes));
}

std::string ConfigValueForKey(std::string_view key, std::string_view defaultValue) {
  const engine::Value value = IPartner::Ask("getCloudConfig", key, defaultValue);
  const auto* text = value.As<std::string>();
  return text ? *text : std::string(defaultValue);
}

std::string ToJson(const Attributes& attributes) {
  nlohmann::ordered_json object = nlohmann::ordered_json::object();
  for (const auto& [key, value] : attributes) object[key] = value;
  return object.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

}  // namespace MordaleAnalytics
