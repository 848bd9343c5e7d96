#pragma once
#include "factory/machines/works/MachineWorker.h"

/// Somebody at a canter.
class SquareMillingWorker : public MachineWorker {
  DESCRIBED(SquareMillingWorker, MachineWorker)
};
