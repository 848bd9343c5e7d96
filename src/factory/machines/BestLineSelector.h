#pragma once
#include "factory/logistics/SmartStorageSelector.h"

/// Chooses among entries of lines that of the one that makes the most of a log. Among equal ones the first.
class BestLineSelector : public SmartStorageSelector {
  DESCRIBED(BestLineSelector, SmartStorageSelector)

 public:
  IStorage* Select(const std::vector<IStorage*>& storages, const SSSParams& sparams) const override;
};
