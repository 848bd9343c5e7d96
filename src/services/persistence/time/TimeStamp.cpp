#include "services/persistence/time/TimeStamp.h"

namespace Corvane {

using engine::DateTime;
using engine::TimeSpan;

TimeStamp::TimeStamp(DateTime serverTime, DateTime localTime, double localSeconds)
    : syncedLocalSeconds_(localSeconds),
      syncedServerSeconds_(TimeSpan{serverTime.ticks}.TotalSeconds()),
      syncedServerTime_(serverTime),
      syncedLocalTime_(localTime) {}

double TimeStamp::GetServerSeconds(double localSeconds) const {
  return localSeconds - syncedLocalSeconds_ + syncedServerSeconds_;
}
double TimeStamp::GetLocalSeconds(double serverSeconds) const {
  return serverSeconds - syncedServerSeconds_ + syncedLocalSeconds_;
}
DateTime TimeStamp::GetServerTime(double localSeconds) const {
  return syncedServerTime_ + TimeSpan::FromSeconds(localSeconds - syncedLocalSeconds_);
}
DateTime TimeStamp::GetLocalTime(double serverSeconds) const {
  return syncedLocalTime_ + TimeSpan::FromSeconds(serverSeconds - syncedServerSeconds_);
}
DateTime TimeStamp::GetLocalTimeFromLocalSeconds(double localSeconds) const {
  return syncedLocalTime_ + TimeSpan::FromSeconds(localSeconds - syncedLocalSeconds_);
}
DateTime TimeStamp::GetServerTimeFromServerSeconds(double serverSeconds) const {
  return syncedServerTime_ + TimeSpan::FromSeconds(serverSeconds - syncedServerSeconds_);
}
double TimeStamp::GetServerSecondsSinceEpoch(double localSeconds) const {
  return localSeconds - syncedLocalSeconds_ + (syncedServerTime_ - EpochUtc).TotalSeconds();
}

}  // namespace Corvane
