#include "screens/offers/WatchedVideos.h"

#include "engine/reflect/Describe.h"
#include "services/ads/Mediation.h"
#include "utility/runtime/EventDispatcher.h"

namespace Corvane {

DESCRIBE(WatchedVideos) {}

double WatchedVideos::GetCategoryValue(int category) const {
  return category == 0 ? Mediation::Instance().WatchVideoCount() - before_ : 0;
}

void WatchedVideos::OnWake() {
  before_ = Mediation::Instance().WatchVideoCount();
  EventDispatcher::Instance().AddListener<&WatchedVideos::OnAvailability>(
      EventType::RewardedAvailabilityChanged, this);
}
void WatchedVideos::OnDestroy() {
  EventDispatcher::Instance().RemoveListener<&WatchedVideos::OnAvailability>(
      EventType::RewardedAvailabilityChanged, this);
}

/// It also comes after each video.
void WatchedVideos::OnAvailability(EventType /*event*/, const engine::Value& /*data*/) {
  ValueChanged(0, GetCategoryValue(0));
}

}  // namespace Corvane
