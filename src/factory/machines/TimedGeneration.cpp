#include "factory/machines/TimedGeneration.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/PackageData.h"
#include "factory/machines/IMachineDataGenUsage.h"
#include "factory/machines/IMachineIO.h"
#include "factory/machines/MachineProcessingRewardGiver.h"

DESCRIBE(TimedGeneration) {
  type.Field<&TimedGeneration::entrance>("entrance");
  type.Field<&TimedGeneration::exit>("exit");
}

std::int32_t TimedGeneration::PieceCount() const {
  const std::int32_t actions = machineSettings_->ProcessActionCount();
  return actions < 2 ? 1 : actions + 1;
}

void TimedGeneration::OnPackageInput(IPackage& package, std::int32_t requestId) {
  if (requestId == 0) isWaiting_ = false;
  package.Transform().SetParent(&Owner());
  package.Transform().SetLocalPosition(entrance);
  package.Transform().SetLocalRotation({1, 0, 0, 0});
  inputs_.push_back(&package);
  if (inputs_.size() == 1) Begin();
}

/// Its progress tells what earlier works have made of it.
void TimedGeneration::Begin() {
  time_ = 0;
  const auto record = std::dynamic_pointer_cast<ProgressPackageData>(inputs_.front()->Data());
  const float done = record ? record->Progress() * static_cast<float>(PieceCount()) : 0;
  pieces_ = std::clamp(engine::ToInt(done), 0, PieceCount() - 1);
}

void TimedGeneration::AskForInput() {
  if (isWaiting_ || !machineIO_->ShouldRequestInput()) return;
  isWaiting_ = true;
  RequestSrcStorage(0);
}

void TimedGeneration::OnUpdate(float deltaTime) {
  AskForInput();
  if (inputs_.empty() || piece_) return;
  time_ += deltaTime;
  const std::int32_t actions = machineSettings_->ProcessActionCount();
  while (!inputs_.empty() && !piece_) {
    const float needed = pieces_ < actions ? TotalDuration() / static_cast<float>(actions) : 0;
    if (time_ < needed) break;
    const float rest = time_ - needed;
    if (!MakePiece()) return;
    AskForInput();
    time_ = rest;  // so that long frames do not slow it down
  }
  if (!inputs_.empty()) MoveInput();
}

/// False for goods that nobody can show.
bool TimedGeneration::MakePiece() {
  piece_ = machineIO_->SpawnOutputPackage();
  if (!piece_) return false;
  if (pieces_ < machineSettings_->ProcessActionCount())
    processingRewardGiver_->GiveProcessGold(*inputs_.front());
  piece_->Transform().SetParent(&Owner());
  piece_->Transform().SetLocalPosition(exit);
  piece_->Transform().SetLocalRotation({1, 0, 0, 0});
  RequestDstStorage(*piece_, CurrentPushRequestId() + 1);
  return true;
}

void TimedGeneration::OnPackageOutput(std::int32_t /*requestId*/) {
  piece_ = nullptr;
  IPackage& input = *inputs_.front();
  if (++pieces_ < PieceCount()) {
    const auto record = std::dynamic_pointer_cast<ProgressPackageData>(input.Data());
    if (record) record->SetProgress(static_cast<float>(pieces_) / static_cast<float>(PieceCount()));
    return;
  }
  inputs_.erase(inputs_.begin());
  machineIO_->RemoveLast(true, input);
  if (!inputs_.empty()) Begin();
}

void TimedGeneration::MoveInput() {
  const auto actions = static_cast<float>(machineSettings_->ProcessActionCount());
  const float done = (static_cast<float>(pieces_) + time_ * actions / TotalDuration()) / actions;
  inputs_.front()->Transform().SetLocalPosition(glm::mix(entrance, exit, std::clamp(done, 0.0f, 1.0f)));
}

void TimedGeneration::RevertPackages() {
  MachineGeneration::RevertPackages();
  if (piece_) std::exchange(piece_, nullptr)->DoDestroy();
  inputs_.clear();
}
