#include "screens/supervisors/SupervisorListData.h"

#include <algorithm>

#include "app/world/World.h"
#include "commerce/orders/SupervisorManager.h"
#include "ui/framework/T.h"

DESCRIBE(SupervisorListData) {
  type.Property<&SupervisorListData::List>("List");
  type.Property<&SupervisorListData::GoldText>("GoldText");
}
DESCRIBE(SupervisorListData_Auto) {
  type.Property<&SupervisorListData_Auto::ViewListDataReference>("ViewListDataReference");
}
DESCRIBE(SupervisorListData_Auto_Cons) {}

std::string SupervisorListData::GoldText() const {
  SecuredDouble sum = 0;
  for (const engine::Value& item : Items()) {
    const auto* one = item.To<Supervisor>();
    if (one->CurrentLevel() > 0) sum += one->Value() - 1;
  }
  return sum > 0 ? T::Say("Manager/X gold", sum) : std::string();
}

SupervisorListData_Auto::SupervisorListData_Auto(Corvane::Idle::World* world, SupervisorType supType,
                                                 SupervisorScope supScope)
    : world_(world) {
  if (!world || !world->SupervisorManager()) return;
  supervisors_ = world->SupervisorManager()->GetSupervisors(supType);
  std::erase_if(supervisors_, [supScope](const auto* one) { return one->SupervisorScope() != supScope; });
}

SupervisorListData_Auto_Cons::SupervisorListData_Auto_Cons(Corvane::Idle::World* world,
                                                           SupervisorType supType, SupervisorScope supScope,
                                                           const std::vector<ConstructionEffect>& consEff)
    : SupervisorListData_Auto(world, supType, supScope) {
  std::erase_if(supervisors_, [&consEff](const Supervisor* one) {
    const auto* builder = dynamic_cast<const ConstructionSupervisor*>(one);
    return !builder ||
           std::find(consEff.begin(), consEff.end(), builder->constructionEffect) == consEff.end();
  });
}
