#pragma once
#include "app/world/AStatistics.h"

/// Will count the goods of each kind that a world has made.
class PackageStatistics : public AStatistics {
  DESCRIBED(PackageStatistics, AStatistics)

 public:
  std::string Key() const override { return "PackageStatistics"; }
};
