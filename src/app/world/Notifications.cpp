#include "app/world/Notifications.h"

#include <map>
#include <utility>

#include "engine/content/Content.h"
#include "engine/object/Static.h"
#include "engine/platform/DesktopNotice.h"
#include "engine/time/Clock.h"

namespace NotificationAndroid {
namespace {

struct Reminder {
  engine::DateTime time;
  std::string title, message;
};
/// Those to come, by their codes.
std::map<std::int32_t, Reminder>& Waiting() { return engine::Static<std::map<std::int32_t, Reminder>>(); }

}  // namespace

void Schedule(std::int32_t code, std::int32_t seconds, std::string title, std::string message,
              const std::string& /*iconName*/, const std::string& /*largeIconName*/) {
  const engine::TimeSpan wait{seconds * engine::TimeSpan::kTicksPerSecond};
  Waiting()[code] = {engine::Clock::Current().UtcNow() + wait, std::move(title), std::move(message)};
}

void Cancel(std::int32_t code) { Waiting().erase(code); }

void ShowDue() {
  const engine::DateTime now = engine::Clock::Current().UtcNow();
  std::erase_if(Waiting(), [now](const auto& entry) {
    const Reminder& reminder = entry.second;
    if (reminder.time > now) return false;
    engine::ShowNotice(reminder.title.empty() ? "Timbrex" : reminder.title, reminder.message,
                       engine::Content::Current().Folder() / "icons/forklift.svg");
    return true;
  });
}

}  // namespace NotificationAndroid

namespace Notifications {

void Schedule(std::int32_t code, std::int64_t seconds, const std::string& message, Repeat /*repeat*/) {
  if (!std::in_range<std::int32_t>(seconds)) return;
  NotificationAndroid::Schedule(code, static_cast<std::int32_t>(seconds), "", message, "noti_forklift_small",
                                "notification_large");
}

void Clear(std::int32_t code) { NotificationAndroid::Cancel(code); }

}  // namespace Notifications
