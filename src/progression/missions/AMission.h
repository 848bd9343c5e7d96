#pragma once
#include "progression/missions/AMissionPlan.h"

class Blueprint;

/// A task that the player has now. It is done while its measure reaches the target, and is over with the
/// claim.
class AMission : public engine::Object, public Corvane::IDataPersistent, public IValueTrigger {
  DESCRIBED(AMission, engine::Object, IValueTrigger)

 public:
  struct BlueprintPieces {
    engine::Ref<Blueprint> blueprint;
    std::int32_t piece = 0, count = 0;
  };
  struct RewardData {
    std::optional<BlueprintPieces> blueprintPieces;
  };

  engine::Event<AMission&> OnVariableChanged, OnAccepted, OnCompleteChanged, OnClaimed;

  /// Its own, for this run.
  const std::string& ID() const { return id_; }
  AMissionPlan* Plan() const { return plan_; }
  MissionManager* Manager() const { return plan_ ? plan_->Manager() : nullptr; }
  Corvane::Idle::World* World() const;
  MissionReward& Reward() const { return plan_->Reward(); }
  bool IsAccepted() const { return isAccepted_; }
  bool IsCompleted() const { return isCompleted_; }
  bool IsClaimed() const { return isClaimed_; }
  bool ReceivedRVExtra() const { return receivedRVExtra_; }
  /// What a claim has brought beside money.
  const RewardData& GivenRewards() const { return givenRewards_; }

  // ---- how far it is
  virtual SecuredDouble CurrentValue() const = 0;
  virtual SecuredDouble TargetValue() const = 0;
  virtual bool IsCompletable() const = 0;
  virtual std::string CurrentValueString() const { return CurrentValue().ToString(); }
  virtual std::string TargetValueString() const { return TargetValue().ToString(); }
  /// "6/15", or the first alone where there is no target to be told.
  virtual std::string CombinedValueString() const;
  float CompleteRatio() const;
  virtual std::string ExtraDesc1() const { return plan_->ExtraDesc1(); }
  virtual std::string ExtraDesc2() const { return plan_->ExtraDesc2(); }
  virtual std::string Description() const { return GetDescriptionString(); }
  /// The plan's text with the values in it.
  std::string GetDescriptionString() const;

  // ---- what becomes of it
  void Init(AMissionPlan* plan);
  void Accept();
  void Begin() { CheckComplete(); }
  void OnWorldPrestiged() { CheckComplete(); }
  void CheckComplete();
  // For those who look for mistakes.
  void ManualComplete() { Complete(true); }
  void ForceCheckComplete();
  /// Once. Whoever calls has seen that it is completed.
  void Claim();
  /// A few diamonds more for a video, once.
  void ReceiveRVExtra();
  void InvokeVariableChanged();
  virtual void Shutdown() {}

  std::string Key() const override { return id_; }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

  std::vector<std::string> CategoryNames() const override { return {"IsShowing", "IsCompleted"}; }
  double GetCategoryValue(int /*category*/) const override { return 0; }

 protected:
  /// Listens to its plan.
  virtual void Setup() = 0;
  /// It begins to count now.
  virtual void SetupAcceptance() {}
  void Complete(bool isCompleted);

 private:
  void GiveReward();

  std::string id_;
  AMissionPlan* plan_ = nullptr;  // an asset
  bool isAccepted_ = false, isCompleted_ = false, isClaimed_ = false, receivedRVExtra_ = false;
  RewardData givenRewards_;
};
