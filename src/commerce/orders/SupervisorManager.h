#pragma once
#include <vector>

#include "app/world/AWorldManager.h"

class Supervisor;

/// The supervisors of a world. Nobody has found one yet.
class SupervisorManager : public AWorldManager {
 public:
  std::string Key() const override { return "SupervisorManager"; }
  virtual std::vector<Supervisor*> AllSupervisors() const { return {}; }
};
