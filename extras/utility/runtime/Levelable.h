#pragma once
#include "engine/object/Object.h"
#include "model/values/SecuredDouble.h"

/// Something authored that has a value for each level.
class Levelable : public engine::Object {
 public:
  virtual SecuredDouble GetValue(int n) const = 0;
};
