#include "factory/machines/MachineProcessingRewardGiver.h"

#include "app/view/FXController.h"
#include "app/view/FXLocator.h"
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
  const SecuredDouble gold =
      SecuredDouble::Max(1, package.Data()->BaseValue() * machine_->ProcessGoldMultiplier());
  if (world_) world_->AddGold(gold);
  if (FXController* effects = FXController::Current()) effects->SpawnCashFX(EffectPosition(), gold.Round());
}

glm::vec3 MachineProcessingRewardGiver::EffectPosition() const {
  const auto* place = Owner().GetInChildren<FXLocator>(true);
  if (place && place->fxType == FXType::Cash) return place->Owner().Position();
  return Owner().Position() + glm::vec3(0, 6, 0);
}
