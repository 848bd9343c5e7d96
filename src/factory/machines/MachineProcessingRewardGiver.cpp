#include "factory/machines/MachineProcessingRewardGiver.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/PackageData.h"
#include "factory/machines/MachineData.h"

DESCRIBE(MachineProcessingRewardGiver) {}

void MachineProcessingRewardGiver::Setup(MachineData* machine, Corvane::Idle::World* world) {
  machine_ = machine;
  world_ = world;
}

void MachineProcessingRewardGiver::GiveProcessGold(const IPackage& package) {
  const SecuredDouble gold = package.Data()->BaseValue() * machine_->ProcessGoldMultiplier();
  if (world_) world_->AddGold(SecuredDouble::Max(1, gold));
}
