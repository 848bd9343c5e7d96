#pragma once
#include <nlohmann/json_fwd.hpp>

#include "model/values/SecuredDouble.h"

/// One rung on the ladder of a timed event.
class MilestoneConfig {
 public:
  MilestoneConfig() = default;
  /// As the server describes it. Throws when something is missing.
  explicit MilestoneConfig(const nlohmann::json& data);

  SecuredDouble cashRequire;  // how much gold reaches it
};
