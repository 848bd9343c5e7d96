#pragma once
#include <optional>
#include <vector>

#include "app/life/WorldSub.h"
#include "progression/RVVipInvestorStep.h"

class AReward;
class RVVipInvestorEmoji;
class RVVipInvestorTransport;
class WorkerAvatarWrapper;
class WorkerCommon;

/// Sends the investor to the factory while he has an offer, and home once he has an answer. A tap on him
/// opens it.
class RVVipInvestorRunner : public WorldSub {
  DESCRIBED(RVVipInvestorRunner, engine::Component)

 public:
  using StepType = RVVipInvestorStep::StepType;

  engine::Ref<WorkerCommon> investor;
  engine::Ref<WorkerAvatarWrapper> investorAvatarWrapper;
  engine::Ref<RVVipInvestorTransport> transport;
  engine::Ref<engine::SceneObject> walkTransformRoot;  // what he is below while he is on foot
  engine::Ref<RVVipInvestorEmoji> emoji;

  std::optional<StepType> CurrentStepType() const { return step_; }
  bool IsGoingIn() const { return isGoingIn_; }
  bool IsFullyIn() const { return isFullyIn_; }
  bool HasEmotion() const { return hasEmotion_; }
  bool IsPositiveEmotion() const { return isPositiveEmotion_; }
  bool IsShowing() const;
  WorkerAvatarWrapper* InvestorAvatar() const { return investorAvatarWrapper.Get(); }
  /// Those that belong to where he is now on his way.
  std::vector<RVVipInvestorStep*> MatchingSteps() const;

  void GoIn();
  void GoOut();
  void NextStep();
  void RunMatchingSteps();
  void StopSteps();
  void SetEmotion(bool hasEmotion, bool isPositive);
  void ResetAll();
  void OnClickerPressed();

  // For the scripts.
  void ToggleRiding(bool riding);
  void ToggleCar(bool on);
  void UpdateEmoji();

  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  AReward* Reward() const;
  const std::vector<engine::Ref<RVVipInvestorStep>>& Steps() const;
  void OnAvail(AReward&);
  void OnConsume(AReward&);
  void OnReject(AReward&);

  mutable std::vector<engine::Ref<RVVipInvestorStep>> steps_;
  std::optional<StepType> step_;
  bool isGoingIn_ = false, isFullyIn_ = false;
  bool hasEmotion_ = false, isPositiveEmotion_ = false;
};
