#pragma once
#include "engine/object/Object.h"

/// How something is built.
class Blueprint : public engine::Object {
 public:
  virtual bool IsUnlocked() const { return false; }
};
