#pragma once
#include "ui/framework/DataProviders.h"

namespace Corvane {

/// Shows the settings of the player and of this build.
class SettingDataProvider : public StaticDataProvider {
  DESCRIBED(SettingDataProvider, StaticDataProvider)

 public:
  const engine::Type* GetDataType() const override;
};

}  // namespace Corvane
