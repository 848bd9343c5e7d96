#pragma once
#include <vector>

#include "app/world/WorldDataProvider.h"
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "ui/framework/CommonUpgraderView.h"
#include "ui/framework/SubViewList.h"

/// Shows the current world in the header, and what can be bought there in a list, once there is a world.
class YardHud : public engine::Component {
  DESCRIBED(YardHud, engine::Component)

 public:
  engine::Ref<WorldDataProvider> world;
  engine::Ref<Corvane::ParameterView> income;
  engine::Ref<Corvane::SubViewList> list;
  std::vector<engine::Ref<Corvane::Idle::Upgradable>> upgradables;
  engine::WiredEvent<> OnReady;  // the world can be seen

  void OnStart() override;

 private:
  engine::Routine Show();
};
