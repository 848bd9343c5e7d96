#pragma once
#include "model/values/SecuredDouble.h"

/// One rung on the ladder of a timed event.
class MilestoneConfig {
 public:
  SecuredDouble cashRequire;  // how much gold reaches it
};
