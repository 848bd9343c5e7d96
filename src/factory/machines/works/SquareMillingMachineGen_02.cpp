#include "factory/machines/works/SquareMillingMachineGen_02.h"

#include <algorithm>

#include "app/world/GameConfig.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/IMachineIO.h"
#include "factory/machines/MachineProcessingRewardGiver.h"
#include "factory/machines/works/CarryingWorker.h"
#include "factory/machines/works/CuttingTrace.h"
#include "factory/machines/works/Needs.h"
#include "factory/machines/works/SquareMillingLog.h"
#include "utility/runtime/DelayedActions.h"

DESCRIBE(SquareMillingMachineGen_02) {
  type.Field<&SquareMillingMachineGen_02::sawBladeVerticalPos>("sawBladeVerticalPos");
  type.Field<&SquareMillingMachineGen_02::blade>("blade");
  type.Field<&SquareMillingMachineGen_02::corners>("corners");
}

void SquareMillingMachineGen_02::Check(const engine::ContentCheck& check) const {
  MillingMachineGen_02::Check(check);
  Need(check, "carryingWorker", carryingWorker);
  Need(check, "path", path, 3);
}

SquareMillingMachineGen_02::SquareMillingMachineGen_02() {
  carryingDuration = 5;
  passDuration = 4.6f;
}

float SquareMillingMachineGen_02::MillingOffset() const {
  return GameConfig::Instance().LogDiameter() - 2 * sawBladeVerticalPos;
}

void SquareMillingMachineGen_02::PrepareLog(IPackage& log) {
  if (auto* round = dynamic_cast<SquareMillingLog*>(&log)) round->SpeedScale = SpeedScale();
}

// ---- passes of the saw

void SquareMillingMachineGen_02::OnStartSlideToTheEnd(bool /*isLast*/) {
  if (cuttingTrace) {
    cuttingTrace->OnReady(*CurrentPackage());
    cuttingTrace->OnStart(2.5f / SpeedScale(), *blade);
  }
  startSlideToTheEndEvent();
}

void SquareMillingMachineGen_02::OnSlidedToTheEnd(float progress) {
  if (auto* log = dynamic_cast<AProgressPackage*>(CurrentPackage())) log->SetProgress(progress);
  slidedToTheEndEvent();
  if (cuttingTrace) cuttingTrace->OnProgress(0, /*inversed=*/true);
  if (MillingCount() < MillingNum()) return SlideBackAndGoOn();
  processingRewardGiver_->GiveProcessGold(*CurrentPackage());
  SlideBack({});
  Extensions::Delay(*this, 0.5f / SpeedScale(), [this] { CarryCantOn(); });
}

// ---- the cant leaves

/// It was paid for when it was sawn.
void SquareMillingMachineGen_02::ShipSawnLog() {
  LayDown();
  CarryCantOn();
}

void SquareMillingMachineGen_02::CarryCantOn() {
  if (!CurrentPackage()) return;
  CurrentPackage()->Transform().SetActive(false);
  board_ = machineIO_->SpawnOutputPackage();
  if (!board_) return;
  carryingWorker->Pickup(board_->Transform());
  std::vector<glm::vec3> way;
  for (const auto& corner : corners) way.push_back(corner->Position());
  way.push_back(path[2]->Position());
  carryingWorker->FollowWay(
      std::move(way), path[2]->Euler(), [this] { RequestDstStorage(*board_, kCant); }, /*walk=*/false);
}

void SquareMillingMachineGen_02::OnPackageOutput(std::int32_t requestId) {
  board_ = nullptr;
  if (requestId != kCant) return;
  RemoveLog();
  carryingWorker->ReleasePackage();
  std::vector<glm::vec3> way;
  for (const auto& corner : corners) way.push_back(corner->Position());
  std::reverse(way.begin(), way.end());
  SendCarrierBack(std::move(way));
}
