#include "services/persistence/time/TimerHandler.h"

#include <algorithm>
#include <cmath>

#include "engine/time/Clock.h"
#include "services/persistence/time/TimeController.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/TimeUtils.h"

namespace Corvane {

TimerHandler::TimerHandler(bool serverTime, bool timeAlign, double duration, double checkpoint)
    : serverTime_(serverTime), timeAlign_(timeAlign), duration_(duration) {
  if (checkpoint > 1) {
    checkPoint_ = checkpoint;
  } else {
    AutoCheckPoint();
  }
}

bool TimerHandler::Synced() const { return !serverTime_ || TimeController::Instance().Synced(); }

double TimerHandler::Remaining() const { return duration_ + checkPoint_.value_or(0) - CurrentSeconds(); }

double TimerHandler::CurrentSeconds() const {
  return serverTime_ ? TimeController::Instance().CurrentServerSeconds() : TimeUtils::CurrentSeconds();
}

double TimerHandler::Offset(double seconds, engine::DateTime now) const {
  if (duration_ > 23 * 3600) return seconds - TimeUtils::DayOffset(now);
  if (duration_ > 3600) return seconds - TimeUtils::HourOffset(now);
  return seconds - TimeUtils::MinuteOffset(now);
}

double TimerHandler::NewCheckPoint() const {
  const double now = CurrentSeconds();
  return timeAlign_ ? Offset(now, engine::Clock::Current().LocalNow()) : now;
}

void TimerHandler::AutoCheckPoint() {
  if (!serverTime_) {
    checkPoint_ = NewCheckPoint();
  } else if (Synced()) {
    UpdateServerCheckPoint();
  } else {
    Logger::Log<TimerHandler>("Server Time not Synced. Wait for it...");
    TimeController::Instance().OptionalSynchronize();
    TimeController::Instance().Changed.Set<&TimerHandler::OnServerTimeSynced>(this);
  }
}

void TimerHandler::UpdateServerCheckPoint() {
  checkPoint_ = NewCheckPoint();
  Logger::Log<TimerHandler>("Server Time Synced. CheckPoint {0} ({1})", *checkPoint_,
                            TimeController::Instance().GetLocalTime(*checkPoint_));
  CheckPointSynced(this);
}

void TimerHandler::OnServerTimeSynced(TimeController* clock) {
  if (!clock->Synced()) return;
  TearDown();
  if (checkPoint_.value_or(0) < 1) UpdateServerCheckPoint();
}

void TimerHandler::UpdateCheckPoint(bool now) {
  if (!Synced()) Logger::Error<TimerHandler>("Update CheckPoint when !Sync");
  if (now) {
    checkPoint_ = NewCheckPoint();
  } else if (duration_ > 0) {
    const double current = CurrentSeconds();
    const double start = checkPoint_.value_or(current);
    const double periods = std::max(0.0, std::ceil((current - start) / duration_));
    checkPoint_ = start + (periods - 1) * duration_;
  }
}

void TimerHandler::TearDown() {
  TimeController::Instance().Changed.Remove<&TimerHandler::OnServerTimeSynced>(this);
}

}  // namespace Corvane
