#pragma once
#include <deque>

#include "app/world/WorldDataProvider.h"
#include "screens/common/ACurrentWorldView.h"
#include "utility/presentation/BigTextSetter.h"

/// Shows the current world in the header, once there is one.
class YardHud : public ACurrentWorldView {
  DESCRIBED(YardHud, ACurrentWorldView)

 public:
  engine::Ref<WorldDataProvider> world;
  engine::Ref<BigTextSetter> income;  // what the last minute in this world has brought, without gifts

  void OnStart() override { StartRoutine(CountIncome()); }

 protected:
  void AfterWorldSwitch() override;

 private:
  engine::Routine CountIncome();
  void ShowIncome();

  std::deque<double> earned_;  // in all, at each of the last seconds
};
