#pragma once
#include <string>
#include <string_view>

#include "utility/core/OrderedMap.h"

/// What the publisher is told of the game, and what he keeps in his cloud for it.
namespace MordaleAnalytics {

using Attributes = OrderedMap<std::string, std::string>;

void SetLogEnabled(bool enabled);
void OnEnterGame();
void OnEnterLaunchLoading();
void SetUserGuideByStep(const std::string& step);
void SetUserLevel(std::int32_t level);
void StartLevel(const std::string& level);
void FinishLevel(const std::string& level);
void FailLevel(const std::string& level);
void ShowIapProduct(const std::string& goodsId);
/// How far the delivery of something paid has come. Also from the partner's thread.
void SendIapReward(const std::string& step, const std::string& orderId);
void SetUserId(const std::string& userId);
void Event(const std::string& eventId);
void Event(const std::string& eventId, const Attributes& attributes);

/// The default, when he has no value for the key.
std::string ConfigValueForKey(std::string_view key, std::string_view defaultValue = {});

/// An object with texts.
std::string ToJson(const Attributes& attributes);

}  // namespace MordaleAnalytics
