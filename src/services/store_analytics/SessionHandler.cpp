#include "services/store_analytics/SessionHandler.h"

#include "engine/base/Numbers.h"
#include "engine/object/Static.h"
#include "utility/runtime/GUIDAttribute.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/TimeUtils.h"

namespace Corvane::SessionHandler {
namespace {

struct Session {
  std::string id;
  double startTs = 0, lastActiveTs = 0;
  bool started = false;
};
Session& Current() { return engine::Static<Session>(); }

}  // namespace

void Start() {
  Current().started = true;
  ReNewSession();
}

void ReNewSession() {
  const double now = TimeUtils::CurrentSeconds();
  Current() = {ElbrinExtra::GUIDAttribute::Generate(), now, now, Current().started};
  Logger::Log("SessionHandler", "New Session Started {0}", ID());
}

void OnApplicationPaused() {
  if (Current().started) Current().lastActiveTs = TimeUtils::CurrentSeconds();
}

void OnApplicationResume() {
  const bool isOver = TimeUtils::CurrentSeconds() - Current().lastActiveTs >= Threshold;
  if (Current().started && isOver) ReNewSession();
}

const std::string& ID() { return Current().id; }
double Timer() { return TimeUtils::CurrentSeconds() - Current().startTs; }
std::int64_t TimerMilliSeconds() { return engine::ToLong(Timer() * 1000); }

}  // namespace Corvane::SessionHandler
