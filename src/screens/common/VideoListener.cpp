#include "screens/common/VideoListener.h"

#include "engine/reflect/Describe.h"
#include "services/ads/Mediation.h"
#include "utility/runtime/EventDispatcher.h"

using Corvane::EventType;

DESCRIBE(VideoListener) {
  type.Field<&VideoListener::listener>("listener");
  type.Property<&VideoListener::Available>("Available");
}

void VideoListener::OnEnable() {
  EventDispatcher::Instance().AddListener<&VideoListener::OnAvailability>(
      EventType::RewardedAvailabilityChanged, this);
  Refresh();
}
void VideoListener::OnDisable() {
  EventDispatcher::Instance().RemoveListener<&VideoListener::OnAvailability>(
      EventType::RewardedAvailabilityChanged, this);
}

void VideoListener::Refresh() {
  const bool isAvailable = Mediation::IsRewardedAvailable();
  if (std::exchange(available_, isAvailable) == isAvailable) return;
  TriggerChanged(0xFFFF);
  listener(isAvailable);
}
