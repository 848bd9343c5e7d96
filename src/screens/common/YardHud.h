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
  engine::Ref<BigTextSetter> income;  // what the sales of the last minute have brought in this world

  void OnStart() override { StartRoutine(CountIncome()); }

 protected:
  void AfterWorldSwitch() override;

 private:
  double Earned() const;
  engine::Routine CountIncome();
  void ShowIncome();

  double earned_ = 0;           // in all
  std::deque<double> seconds_;  // what each of the last ones has brought
  std::int32_t factory_ = 0;    // in which that was
};
