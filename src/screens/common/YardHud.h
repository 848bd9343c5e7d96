#pragma once
#include "app/world/WorldDataProvider.h"
#include "screens/common/ACurrentWorldView.h"
#include "utility/presentation/BigTextSetter.h"

/// Shows the current world in the header, once there is one.
class YardHud : public ACurrentWorldView {
  DESCRIBED(YardHud, ACurrentWorldView)

 public:
  engine::Ref<WorldDataProvider> world;
  engine::Ref<BigTextSetter> income;  // what its machines earn in a minute

  void OnStart() override { StartRoutine(FollowIncome()); }

 protected:
  void AfterWorldSwitch() override;

 private:
  engine::Routine FollowIncome();
  void ShowIncome();
};
