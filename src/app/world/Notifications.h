#pragma once
#include <cstdint>
#include <string>

/// The desktop in the place of a phone that shows reminders. It can do so only while the game runs, so
/// whoever waits for a sleeping window calls ShowDue.
namespace NotificationAndroid {

void Schedule(std::int32_t code, std::int32_t seconds, std::string title, std::string message,
              const std::string& iconName, const std::string& largeIconName);
void Cancel(std::int32_t code);
/// Those whose time has come.
void ShowDue();

}  // namespace NotificationAndroid

/// Reminders that come at their time, whatever the player does then. Each has a code by which it can be
/// called off.
namespace Notifications {

enum class Repeat : std::int32_t { None, Minute, Hour, Day, Week, Year };

inline void Register(bool /*forRemote*/) {}
/// From now on. One that is too far away for the device never comes.
void Schedule(std::int32_t code, std::int64_t seconds, const std::string& message,
              Repeat repeat = Repeat::None);
void Clear(std::int32_t code);

}  // namespace Notifications
