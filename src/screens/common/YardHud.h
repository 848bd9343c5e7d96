#pragma once
#include "app/world/WorldDataProvider.h"
#include "screens/common/ACurrentWorldView.h"
#include "screens/common/ParameterView.h"

/// Shows the current world in the header, once there is one.
class YardHud : public ACurrentWorldView {
  DESCRIBED(YardHud, ACurrentWorldView)

 public:
  engine::Ref<WorldDataProvider> world;
  engine::Ref<Corvane::ParameterView> income;  // what its machines earn

 protected:
  void AfterWorldSwitch() override;
};
