#include "commerce/orders/SupervisorManager.h"

#include <algorithm>

#include "commerce/orders/Supervisor.h"

Supervisor* SupervisorManager::FindSupervisor(std::string_view id) const {
  const auto all = AllSupervisors();
  const auto found = std::find_if(all.begin(), all.end(), [id](const Supervisor* one) { return one->id == id; });
  return found == all.end() ? nullptr : *found;
}
