#pragma once
#include <string>

#include "model/idle/AUpgradedManager.h"
#include "model/values/SecuredDouble.h"

/// A kind of trees, as goods know the wood that they are made of.
class ATreeSpecies : public AUpgradedManager {
  DESCRIBED(ATreeSpecies, AUpgradedManager)

 public:
  std::string guid;  // in saves

  virtual SecuredDouble LogValue() const = 0;
};
