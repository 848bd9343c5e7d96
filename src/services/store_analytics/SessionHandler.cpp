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
Session& CurrentSession() { return engine::Static<Session>(); }

}  // namespace

void Start() {
  CurrentSession().started = true;
  ReNewSession();
}

void ReNewSession() {
  const double now = TimeUtils::CurrentSeconds();
  CurrentSession() = {ElbrinExtra::GUIDAttribute::Generate(), now, now, CurrentSession().started};
  Logger::Log("SessionHandler", "New Session Started {0}", ID());
}

void OnApplicationPaused() {
  if (CurrentSession().started) CurrentSession().lastActiveTs = TimeUtils::CurrentSeconds();
}

void OnApplicationResume() {
  const bool isOver = TimeUtils::CurrentSeconds() - CurrentSession().lastActiveTs >= Threshold;
  if (CurrentSession().started && isOver) ReNewSession();
}

const std::string& ID() { return CurrentSession().id; }
double Timer() { return TimeUtils::CurrentSeconds() - CurrentSession().startTs; }
std::int64_t TimerMilliSeconds() { return engine::ToLong(Timer() * 1000); }

}  // namespace Corvane::SessionHandler
