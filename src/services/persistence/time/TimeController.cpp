#include "services/persistence/time/TimeController.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/object/Static.h"
#include "engine/platform/Preferences.h"
#include "engine/text/Format.h"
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

constexpr bool kHasEndpoint = !std::string_view(TIME_ADDRESS).empty();

std::shared_ptr<ITimeServer> FirstServer() {
  if (kHasEndpoint) return std::make_shared<AdhocTimeServer>(TIME_ADDRESS);
  return std::make_shared<NtpTimeServer>("3.pool.ntp.org");
}

struct TimeServers {
  TimeController::Pool pool{FirstServer(), std::make_shared<NtpTimeServer>("0.pool.ntp.org"),
                            std::make_shared<NtpTimeServer>("1.pool.ntp.org"),
                            std::make_shared<NtpTimeServer>("2.pool.ntp.org")};
};

constexpr const char* kAheadKey = "__device_ahead__";
constexpr double kMostAhead = 3e9;  // seconds
constexpr double kFresh = 5;        // the same
constexpr double kMinute = 60, kDay = 86400;

/// No time of before this version was made is right.
bool IsFailure(DateTime time) { return time.Year() < VERSION_YEAR; }

/// Less what it was ahead when somebody last told the time.
DateTime DeviceTime() {
  return Clock::Current().UtcNow() - engine::TimeSpan::FromSeconds(TimeController::DeviceAhead());
}

}  // namespace

TimeController::TimeController() : trustsDevice(!kHasEndpoint) {}
TimeController& TimeController::Instance() { return engine::Static<TimeController>(); }
TimeController::Pool& TimeController::ServerPool() { return engine::Static<TimeServers>().pool; }

double TimeController::CurrentLocalSeconds() { return Clock::Current().RealSeconds(); }
double TimeController::CurrentServerSeconds() const {
  return timeStamp_.GetServerSeconds(CurrentLocalSeconds());
}
double TimeController::CurrentServerSecondsSinceEpoch() const {
  return timeStamp_.GetServerSecondsSinceEpoch(CurrentLocalSeconds());
}
double TimeController::DeviceAhead() {
  double ahead = 0;
  engine::ParseNumber(engine::Preferences::Current().GetText(kAheadKey), ahead);
  return std::abs(ahead) < kMostAhead ? ahead : 0;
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
  search_.Stop();  // it may still wait for a late answer
  search_ = Executor::Instance()->StartRoutine(SynchronizeRoutine());
}

void TimeController::OptionalSynchronize() {
  if (state_ != State::NotSynced && !(IsDevicesTime() && !search_.IsRunning())) return;
  Logger::_Log<TimeController>("Try to resync");
  Synchronize();
}

void TimeController::Log() const {
  Logger::_Log<TimeController>("{0}. Now {1}. Server Now: {2}", static_cast<int>(state_),
                               Clock::Current().UtcNow(), ServerNow());
}

engine::Routine TimeController::SynchronizeRoutine() {
  Logger::_Log<TimeController>("Start Synching..");
  if (!IsDevicesTime()) state_ = State::Synching;  // which is good until there is a better one
  answer_ = kNoTime;
  tasks_.clear();
  told_.clear();
  for (int i = 0; i < TryOuts && IsFailure(answer_); ++i) {
    const std::size_t source = static_cast<std::size_t>(i) % ServerPool().size();
    ITimeServer& server = *ServerPool()[source];
    Logger::_Log<TimeController>("TryOut: {0}/{1} ({2})", i + 1, TryOuts, server.Name());
    tasks_.emplace_back(source, server.GetTimeAsync());
    looked_ = CurrentLocalSeconds();
    patience_ = looked_ + TryOutDelay;
    co_await engine::Until([this] { return !IsWaiting() || CurrentLocalSeconds() >= patience_; });
    const bool isDisputed = !told_.empty() && i + 1 < TryOuts;  // somebody tells another time
    const bool isDeviceGood = trustsDevice && !isDisputed && !IsFailure(DeviceTime());
    if (IsFailure(answer_) && state_ == State::Synching && isDeviceGood) Count(State::Synced, DeviceTime());
    if (tasks_.empty() && IsFailure(answer_)) co_await engine::RealSeconds(TryOutDelay);
  }

  if (IsFailure(answer_)) {
    if (state_ == State::Synching) {
      Logger::Error<TimeController>("Cannot get server time");
      Count(State::NotSynced, DeviceTime());
    } else {
      Logger::Log<TimeController>("Nobody tells the time. The device's counts");
    }
    co_await engine::Until([this] { return !IsWaiting(); });
    if (IsFailure(answer_)) co_return;
  }
  const double ahead = (Clock::Current().UtcNow() - answer_).TotalSeconds();
  engine::Preferences::Current().SetText(kAheadKey, engine::ToText(ahead));
  Count(State::Synced, answer_);
}

/// It fits the device's clock, or what another source has said: one false answer must not pay for years of
/// absence.
bool TimeController::IsCredible(DateTime time, std::size_t source) {
  if (std::abs((Clock::Current().UtcNow() - time).TotalSeconds()) <= kDay) return true;
  const double start = engine::TimeSpan{time.ticks}.TotalSeconds() - CurrentLocalSeconds();
  told_[source] = start;
  return std::ranges::count_if(
             told_, [start](const auto& one) { return std::abs(one.second - start) <= kMinute; }) > 1;
}

/// False once somebody has told the time, or all have failed.
bool TimeController::IsWaiting() {
  const double before = std::exchange(looked_, CurrentLocalSeconds());
  if (looked_ > before + kFresh)
    tasks_.clear();  // the game stood still: an answer may have lain here for hours
  std::erase_if(tasks_, [this](const auto& asked) {
    const auto& [source, task] = asked;
    try {
      const auto time = task();
      if (time && !IsFailure(*time) && IsCredible(*time, source)) answer_ = *time;
      return time.has_value();
    } catch (const std::exception& error) {
      Logger::Error<TimeController>("Error {0} {1}", error.what(), engine::TypeName(typeid(error)));
      return true;
    }
  });
  if (!IsFailure(answer_)) tasks_.clear();
  return !tasks_.empty();
}

void TimeController::Count(State state, DateTime now) {
  state_ = state;
  timeStamp_ = Corvane::TimeStamp(now, Clock::Current().LocalNow(), CurrentLocalSeconds());
  Changed(this);
  Logger::_Log<TimeController>("Finished. Now {0}. Server Now: {1}", Clock::Current().UtcNow(), ServerNow());
}

}  // namespace Corvane
