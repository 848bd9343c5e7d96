#pragma once
#include "engine/content/Asset.h"
#include "model/values/SecuredDouble.h"

/// Something authored that has a value for each level.
class Levelable : public engine::Asset {
 public:
  virtual SecuredDouble GetValue(int n) const = 0;
};
