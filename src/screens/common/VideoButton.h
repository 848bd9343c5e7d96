#pragma once
#include "engine/reflect/Value.h"
#include "model/idle/IParameter.h"
#include "ui/framework/switches/StateSwitcher.h"
#include "utility/runtime/EventType.h"

namespace Corvane {

/// On a button that a video pays for, or a sign that tells of one: state 1 while there is a video or no need
/// for one, else 0. A ParameterView beside it shows whether the player never watches any.
class VideoButton : public StateSwitcher {
  DESCRIBED(VideoButton, StateSwitcher)

 public:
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
