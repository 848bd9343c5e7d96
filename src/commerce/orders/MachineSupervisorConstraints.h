#pragma once
#include <cstdint>
#include <vector>

#include "engine/reflect/Type.h"

/// Which level the supervisor of a machine must have before it evolves.
struct MachineSupervisorConstraints {
  DESCRIBED(MachineSupervisorConstraints)

  struct Constraint {
    DESCRIBED(Constraint)
    std::int32_t level = 0;
  };
  struct Evolve {
    DESCRIBED(Evolve)
    std::vector<Constraint> constraints;  // by the level of prestige; the last one holds for all above it
  };
  std::vector<Evolve> evolves;  // one for each stage
};
