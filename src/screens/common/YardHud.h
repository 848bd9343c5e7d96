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
  engine::Ref<BigTextSetter> income;  // about what this world has earned in the last minute

  void OnStart() override { StartRoutine(CountIncome()); }

 protected:
  void AfterWorldSwitch() override;

 private:
  double Earned() const;
  engine::Routine CountIncome();
  void ShowIncome();
  static double Weight(std::size_t secondsAgo);

  static constexpr std::size_t kSeconds = 90;  // that count
  double earned_ = 0;                          // in all
  std::deque<double> seconds_;                 // what each of them has brought, the last one first
  std::int32_t factory_ = 0;                   // in which that was
};
