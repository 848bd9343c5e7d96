#pragma once

/// Reminds the player of his yard while the game is closed. It does not do so yet.
namespace NotificationHelper {

inline void Register() {}
inline void ScheduleNotifications() {}
inline void ClearNotifications() {}

}  // namespace NotificationHelper
