#pragma once
#include "engine/object/Object.h"

/// Counts how often it is told something.
struct Ear : engine::Object {
  int heard = 0;
  void Hear() { ++heard; }
};
