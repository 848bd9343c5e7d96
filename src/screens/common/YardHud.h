#pragma once
#include <deque>

#include "app/world/WorldDataProvider.h"
#include "engine/scene/Component.h"
#include "utility/presentation/BigTextSetter.h"

/// Shows the current world in the header, once there is one.
class YardHud : public engine::Component {
  DESCRIBED(YardHud, engine::Component)

 public:
  engine::Ref<WorldDataProvider> world;
  engine::Ref<BigTextSetter> income;  // what the last minute has brought

  void OnStart() override;

 private:
  engine::Routine Show();
  engine::Routine CountIncome();

  std::deque<double> earned_;  // in all, at each of the last seconds
};
