#pragma once
#include "app/life/LifeCycle.h"
#include "engine/content/Asset.h"
#include "engine/reflect/WiredEvent.h"

class ICondition;
class ScriptableCondition;
class TutorialStep;

/// One thing that a step of the tutorial says, or has the player do.
class TutorialPhase : public engine::Asset, public Corvane::IDataPersistent, public Corvane::IRedata {
  DESCRIBED(TutorialPhase, engine::Asset)

 public:
  struct UEvents {
    DESCRIBED(UEvents)
    engine::WiredEvent<TutorialPhase*> onShow, onComplete;
  };

  // ---- authored
  std::string id;  // its name in the save
  std::string designerInfo, analyticsName, analyticsNameChina;
  // Once it is complete, so are those before it, or behind it.
  bool completeWithPrevs = false, completeWithNexts = false;
  engine::Ref<ScriptableCondition> completeCondition;  // completes it, also before it shows
  UEvents events;

  TutorialStep* Step() const { return step_; }
  std::int32_t Index() const { return index_; }
  void SetIndex(std::int32_t index) { index_ = index; }
  bool IsShowing() const { return isShowing_; }
  bool IsCompleted() const { return isCompleted_; }
  std::int64_t CompleteTime() const { return completeTime_; }
  bool IsRecentlyCompleted(float inSeconds) const;

  engine::Event<TutorialPhase&> OnShow;  // also when it hides
  engine::Event<TutorialPhase&> OnComplete;

  void Show();
  void Hide();
  void Complete();
  /// Nobody is told, unless it shows.
  void CompleteSilence();
  void ResetPhase();

  virtual void Wakeup(TutorialStep* step);
  virtual void Begin() { CheckComplete(); }
  virtual void Shutdown();
  void BeforeRedata() override {}
  void RedataReset() override;
  void AfterRedata() override {}
  std::string Key() const override { return id; }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  void CheckComplete();
  void OnConditionChanged(ICondition&) { CheckComplete(); }

  TutorialStep* step_ = nullptr;  // an asset, which lives as long as this one
  std::int32_t index_ = 0;
  bool isShowing_ = false, isCompleted_ = false;
  std::int64_t completeTime_ = 0;  // in ticks of the device's clock; 0 when it was done in silence
};
