#pragma once
#include "engine/content/Asset.h"

namespace Corvane {

/// Milestones that are worth a report. There are none yet.
class AnalyticsCustomTrigger : public engine::Asset {
 public:
  virtual void Setup() {}
};

}  // namespace Corvane
