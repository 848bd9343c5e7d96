#pragma once
#include "services/persistence/time/TimeController.h"

/// The clock of orders and of building: the server's.
inline double ServerSeconds() { return Corvane::TimeController::Instance().CurrentServerSeconds(); }
