#pragma once
#include <memory>

#include "engine/content/Asset.h"
#include "model/values/SecuredDouble.h"

class IPackageData;

/// What trees of one kind are worth.
class TreeSpecies : public engine::Asset {
  DESCRIBED(TreeSpecies, engine::Asset)

 public:
  std::string guid;
  SecuredDouble chopGold, hp = 1, logValue = 1;

  SecuredDouble LogValue() const { return logValue; }
  /// A log of it.
  std::shared_ptr<IPackageData> CreatePackageData() const;
};
