#pragma once
#include "engine/reflect/Value.h"
#include "model/idle/IParameter.h"
#include "ui/framework/switches/StateSwitcher.h"
#include "utility/runtime/EventType.h"

namespace Corvane {

/// On a button that a video pays for, or a sign that tells of one: it has one look while there is none, one
/// for a video, one for players who pay with a ticket, and one for those who never watch videos.
class VideoButton : public StateSwitcher {
  DESCRIBED(VideoButton, StateSwitcher)

 public:
  enum Look : std::int32_t { NoVideo, Video, Ticket, AdFree };

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Refresh();
  void OnWorld();
  void OnAvailability(EventType /*event*/, const engine::Value& /*data*/) { Refresh(); }
  void OnAdFree(Idle::IParameter& /*adFree*/) { Refresh(); }
  void OnTickets(int /*what*/) { Refresh(); }

  engine::Ref<Idle::IParameter> adFree_;  // of the current world
};

}  // namespace Corvane
