#include "progression/RVVipInvestorRunner.h"

#include <algorithm>
#include <array>

#include "app/view/FXController.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "motion/SimpleMover.h"
#include "motion/components/WorkerAvatarWrapper.h"
#include "motion/components/WorkerCommon.h"
#include "progression/RVVipInvestorEmoji.h"
#include "progression/RVVipInvestorTransport.h"
#include "progression/RewardManager.h"
#include "ui/framework/popups/PopupController.h"

DESCRIBE(RVVipInvestorRunner) {
  type.Field<&RVVipInvestorRunner::investor>("investor");
  type.Field<&RVVipInvestorRunner::investorAvatarWrapper>("investorAvatarWrapper");
  type.Field<&RVVipInvestorRunner::transport>("transport");
  type.Field<&RVVipInvestorRunner::walkTransformRoot>("walkTransformRoot");
  type.Field<&RVVipInvestorRunner::emoji>("emoji");
  type.Method<&RVVipInvestorRunner::OnClickerPressed>("OnClickerPressed");
  type.Method<&RVVipInvestorRunner::ToggleRiding>("ToggleRiding");
  type.Method<&RVVipInvestorRunner::ToggleCar>("ToggleCar");
  type.Method<&RVVipInvestorRunner::UpdateEmoji>("UpdateEmoji");
}

namespace {

using StepType = RVVipInvestorStep::StepType;
constexpr std::array kWay{StepType::Drive, StepType::Walk, StepType::Wait};

// The layers of his animator for his moods.
constexpr int kHappy = 1, kSad = 2;

}  // namespace

AReward* RVVipInvestorRunner::Reward() const {
  const RewardManager* rewards = WorldData() ? WorldData()->RewardManager() : nullptr;
  return rewards ? rewards->VIPInvestor() : nullptr;
}

bool RVVipInvestorRunner::IsShowing() const { return transport && transport->IsOn(); }

void RVVipInvestorRunner::OnEnable() {
  ResetAll();
  AReward* reward = Reward();
  if (!reward) return;
  reward->OnAvail.Set<&RVVipInvestorRunner::OnAvail>(this);
  reward->OnConsume.Set<&RVVipInvestorRunner::OnConsume>(this);
  reward->OnReject.Set<&RVVipInvestorRunner::OnReject>(this);
  if (reward->IsAvailable) OnAvail(*reward);
}

void RVVipInvestorRunner::OnDisable() {
  AReward* reward = Reward();
  if (!reward) return;
  reward->OnAvail.Remove<&RVVipInvestorRunner::OnAvail>(this);
  reward->OnConsume.Remove<&RVVipInvestorRunner::OnConsume>(this);
  reward->OnReject.Remove<&RVVipInvestorRunner::OnReject>(this);
}

/// He sits in the car, and that is away.
void RVVipInvestorRunner::ResetAll() {
  ToggleRiding(false);
  if (transport) transport->SetupAvatar();
  ToggleRiding(true);
  ToggleCar(false);
  SetEmotion(false, false);
  StopSteps();
  step_.reset();
  isFullyIn_ = false;
}

void RVVipInvestorRunner::OnAvail(AReward&) {
  SetEmotion(false, false);
  GoIn();
}

void RVVipInvestorRunner::OnConsume(AReward&) {
  constexpr float kOverHisHead = 2.2f;  // people of this yard are two metres tall
  constexpr int kCoins = 25;
  SetEmotion(true, true);
  GoOut();
  if (FXController* effects = FXController::Current(); effects && investorAvatarWrapper) {
    effects->SpawnCashFX(investorAvatarWrapper->Owner().Position() + glm::vec3(0, kOverHisHead, 0), 0,
                         kCoins);
  }
}

void RVVipInvestorRunner::OnReject(AReward&) {
  SetEmotion(true, false);
  GoOut();
}

void RVVipInvestorRunner::OnClickerPressed() {
  auto* popups = Corvane::PopupController::Instance();
  if (popups && Reward() && Reward()->IsAvailable) popups->ShowNamed("VIPInvestorPopup");
}

// ---- his way

const std::vector<engine::Ref<RVVipInvestorStep>>& RVVipInvestorRunner::Steps() const {
  if (steps_.empty()) {
    for (RVVipInvestorStep* step : Owner().GetAllInChildren<RVVipInvestorStep>(true))
      steps_.emplace_back(step);
  }
  return steps_;
}

std::vector<RVVipInvestorStep*> RVVipInvestorRunner::MatchingSteps() const {
  std::vector<RVVipInvestorStep*> matching;
  for (const auto& step : Steps()) {
    if (step && step->goIn == isGoingIn_ && step->type == step_) matching.push_back(step.Get());
  }
  return matching;
}

void RVVipInvestorRunner::GoIn() {
  StopSteps();
  if (!step_) step_ = kWay.front();
  isGoingIn_ = true;
  RunMatchingSteps();
}

void RVVipInvestorRunner::GoOut() {
  StopSteps();
  if (!step_ && isFullyIn_) step_ = kWay.back();
  isGoingIn_ = false;
  RunMatchingSteps();
}

void RVVipInvestorRunner::RunMatchingSteps() {
  for (RVVipInvestorStep* step : MatchingSteps()) step->BeginOrContinue();
}

void RVVipInvestorRunner::StopSteps() {
  for (const auto& step : Steps()) {
    if (step) step->Stop();
  }
}

void RVVipInvestorRunner::OnFrame() {
  if (!step_) return;
  const auto steps = MatchingSteps();
  if (std::none_of(steps.begin(), steps.end(), [](const auto* step) { return step->IsRunning(); }))
    NextStep();
}

void RVVipInvestorRunner::NextStep() {
  const auto current = std::find(kWay.begin(), kWay.end(), *step_);
  if (current == (isGoingIn_ ? kWay.end() - 1 : kWay.begin())) {
    step_.reset();
    StopSteps();
    isFullyIn_ = isGoingIn_;
    return;
  }
  step_ = isGoingIn_ ? current[1] : current[-1];
  isFullyIn_ = false;
  RunMatchingSteps();
}

// ---- how he looks

void RVVipInvestorRunner::SetEmotion(bool hasEmotion, bool isPositive) {
  hasEmotion_ = hasEmotion;
  isPositiveEmotion_ = isPositive;
  UpdateEmoji();
  if (!investorAvatarWrapper) return;
  const int chosen = !hasEmotion ? 0 : isPositive ? kHappy : kSad;
  for (const int layer : {kHappy, kSad}) {
    investorAvatarWrapper->AnimateLayerWeight(layer, layer == chosen ? 1 : 0, 0);
  }
}

void RVVipInvestorRunner::UpdateEmoji() {
  if (emoji) emoji->Refresh(*this);
}

void RVVipInvestorRunner::ToggleCar(bool on) {
  if (transport) transport->Toggle(on);
  UpdateEmoji();
}

void RVVipInvestorRunner::ToggleRiding(bool riding) {
  if (!investor) return;
  if (investor->Mover()) investor->Mover()->SetSelfRotate(!riding);
  const RVVipInvestorTransportAvatar* car = transport ? transport->Avatar() : nullptr;
  engine::SceneObject* parent =
      riding && car && car->investorSeat ? car->investorSeat.Get() : walkTransformRoot.Get();
  engine::SceneObject& body = investor->Owner();
  if (body.Parent() == parent) return;
  body.SetParent(parent);
  body.SetLocalPosition({});
  body.SetLocalRotation({1, 0, 0, 0});
}
