#include "services/persistence/time/TimeController.h"

#include "engine/object/Static.h"
#include "engine/time/Clock.h"
#include "services/persistence/time/AdhocTimeServer.h"
#include "services/persistence/time/NtpTimeServer.h"
#include "utility/runtime/Executor.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/TimeUtils.h"

namespace Corvane {

using engine::Clock;
using engine::DateTime;

namespace {

struct TimeServers {
  TimeController::Pool pool{
      std::make_shared<AdhocTimeServer>(TIME_ENDPOINT), std::make_shared<NtpTimeServer>("0.pool.ntp.org"),
      std::make_shared<NtpTimeServer>("1.pool.ntp.org"), std::make_shared<NtpTimeServer>("2.pool.ntp.org")};
};

bool IsFailure(DateTime time) { return time.Year() < 1000; }

}  // namespace

TimeController& TimeController::Instance() { return engine::Static<TimeController>(); }
TimeController::Pool& TimeController::ServerPool() { return engine::Static<TimeServers>().pool; }

double TimeController::CurrentLocalSeconds() { return Clock::Current().RealSeconds(); }
double TimeController::CurrentServerSeconds() const {
  return timeStamp_.GetServerSeconds(CurrentLocalSeconds());
}
double TimeController::CurrentServerSecondsSinceEpoch() const {
  return timeStamp_.GetServerSecondsSinceEpoch(CurrentLocalSeconds());
}
DateTime TimeController::ServerNow() const { return timeStamp_.GetServerTime(CurrentLocalSeconds()); }
DateTime TimeController::Now() const { return timeStamp_.GetLocalTime(CurrentServerSeconds()); }
double TimeController::GetLocalSecondsSinceEpoch(double serverSeconds) const {
  return (GetLocalTime(serverSeconds) - TimeUtils::Epoch).TotalSeconds();
}

void TimeController::Synchronize() {
  if (state_ == State::Synching) {
    Logger::_Log<TimeController>("Synching is in progress");
    return;
  }
  Executor::Instance()->StartRoutine(SynchronizeRoutine());
}

void TimeController::OptionalSynchronize() {
  if (state_ != State::NotSynced) return;
  Logger::_Log<TimeController>("Try to resync");
  Synchronize();
}

void TimeController::Log() const {
  Logger::_Log<TimeController>("{0}. Now {1}. Server Now: {2}", static_cast<int>(state_),
                               Clock::Current().UtcNow(), ServerNow());
}

engine::Routine TimeController::SynchronizeRoutine() {
  Logger::_Log<TimeController>("Start Synching..");
  state_ = State::Synching;
  answer_ = kNoTime;
  for (int i = 0; i < TryOuts; ++i) {
    ITimeServer& server = *ServerPool()[static_cast<std::size_t>(i) % ServerPool().size()];
    Logger::_Log<TimeController>("TryOut: {0}/{1} ({2})", i + 1, TryOuts, server.Name());
    task_ = server.GetTimeAsync();
    co_await engine::Until([this] { return HasAnswered(); });
    task_ = nullptr;
    if (!IsFailure(answer_)) break;
    Logger::Error<TimeController>("Cannot get server time");
    co_await engine::RealSeconds(TryOutDelay);
  }

  state_ = IsFailure(answer_) ? State::NotSynced : State::Synced;
  if (state_ == State::NotSynced) answer_ = Clock::Current().UtcNow();
  timeStamp_ = Corvane::TimeStamp(answer_, Clock::Current().LocalNow(), CurrentLocalSeconds());
  deviceAhead_ = (Clock::Current().UtcNow() - answer_).TotalSeconds();
  Changed(this);
  Logger::_Log<TimeController>("Finished. Now {0}. Server Now: {1}", Clock::Current().UtcNow(), ServerNow());
}

bool TimeController::HasAnswered() {
  try {
    const auto time = task_();
    if (time) answer_ = *time;
    return time.has_value();
  } catch (const std::exception& error) {
    Logger::Error<TimeController>("Error {0} {1}", error.what(), engine::TypeName(typeid(error)));
    answer_ = kNoTime;
    return true;
  }
}

}  // namespace Corvane
