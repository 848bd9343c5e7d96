#pragma once
#include <optional>

#include "engine/object/Event.h"
#include "engine/time/DateTime.h"

namespace Corvane {

class TimeController;

/// A period that repeats, on the device's clock or on the trusted one. The checkpoint is where the running
/// one began; on a trusted clock that is not synchronised yet it comes later.
class TimerHandler : public engine::Object {
 public:
  /// A `checkpoint` of 1 or less stands for now. `timeAlign` moves new checkpoints back to the start of the
  /// day, hour or minute, whichever suits the duration in seconds.
  TimerHandler(bool serverTime, bool timeAlign, double duration, double checkpoint = 0);

  std::optional<double> CheckPoint() const { return checkPoint_; }
  bool Synced() const;
  double Remaining() const;
  /// To now, or along the periods up to the last one that began before now.
  void UpdateCheckPoint(bool now);
  /// Waits for the trusted clock no longer.
  void TearDown();

  engine::Event<TimerHandler*> CheckPointSynced;  // the trusted clock has given a checkpoint

 private:
  double CurrentSeconds() const;
  double Offset(double seconds, engine::DateTime now) const;
  double NewCheckPoint() const;
  void AutoCheckPoint();
  void UpdateServerCheckPoint();
  void OnServerTimeSynced(TimeController* clock);

  bool serverTime_;
  bool timeAlign_;
  double duration_;
  std::optional<double> checkPoint_;
};

}  // namespace Corvane
