#pragma once
#include <vector>

#include "app/world/AWorldManager.h"

class Supervisor;

/// The supervisors of a world. Nobody has found one yet.
class SupervisorManager : public AWorldManager {
 public:
  std::string Key() const override { return "SupervisorManager"; }
  virtual std::vector<Supervisor*> AllSupervisors() const { return {}; }
  /// The first of that id, or null.
  Supervisor* FindSupervisor(std::string_view id) const;
};
