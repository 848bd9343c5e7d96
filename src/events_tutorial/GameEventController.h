#pragma once
#include "utility/runtime/SingletonMono.h"

/// Asks which events there are. Nobody answers yet.
class GameEventController : public ElbrinExtra::SingletonMono<GameEventController> {
 public:
  virtual void MainFetch(bool /*blocking*/) {}
};
