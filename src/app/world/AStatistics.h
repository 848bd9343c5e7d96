#pragma once
#include "app/life/AWorldManager.h"

/// A part of what a world counts.
class AStatistics : public AWorldManager {
  DESCRIBED(AStatistics, AWorldManager)
};
