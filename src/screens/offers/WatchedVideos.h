#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/IValueTrigger.h"
#include "utility/runtime/EventType.h"

namespace Corvane {

/// How many videos the player has watched since the game began, for conditions.
class WatchedVideos : public engine::Component, public IValueTrigger {
  DESCRIBED(WatchedVideos, engine::Component, IValueTrigger)

 public:
  std::vector<std::string> CategoryNames() const override { return {"Watched"}; }
  double GetCategoryValue(int category) const override;

  void OnWake() override;
  void OnDestroy() override;

 private:
  void OnAvailability(EventType event, const engine::Value& data);

  std::int32_t before_ = 0;
};

}  // namespace Corvane
