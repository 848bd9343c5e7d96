#pragma once
#include <string_view>

#include "engine/routine/Routine.h"
#include "screens/developer/MasterTool.h"
#include "screens/hud/SideButtonTimer.h"

namespace Corvane::Idle {
class PowerUp;
}
namespace engine {
class RectTransform;
}

/// Offers a boost now and then, for a short while, as long as it does not run. Who takes it pays with a
/// video; this only shows the button.
class OffererBase : public engine::Component, public ISideOffer, public MasterTool::IToolable {
  DESCRIBED(OffererBase, engine::Component, ISideOffer, MasterTool::IToolable)

 public:
  // ---- authored, in seconds
  float showingDuration = 0, hidingDuration = 0;
  engine::Ref<engine::RectTransform> target;  // the button

  bool HasTimer() const override { return showingDuration > 0; }
  float RemainingFactor() const override { return HasTimer() ? 1 - showingTime_ / showingDuration : 0; }
  bool CycleStarted() const { return cycleStarted_; }

  void ShowUp();
  /// Until the next time, which it begins to wait for.
  void HideAway();

  // For developers.
  std::int32_t Order() const override;
  std::string Label() const override { return Name(); }
  void TestShow() { ShowUp(); }
  void TestHide() { HideAway(); }
  /// As if the boost had run for a moment: the next offer comes after the first wait.
  void TestTimeOut();

  void OnStart() override;
  void OnEnable() override;
  void OnDestroy() override;

 protected:
  virtual float HidingDuration() { return hidingDuration; }
  virtual bool ShowFirst() const { return false; }
  virtual bool StartOnAwake() const { return true; }
  /// That of the current world; null while there is none.
  virtual Corvane::Idle::PowerUp* PowerUp() const = 0;
  /// There is another world: its boost is the one.
  virtual void ResetPowerUp() = 0;
  virtual void Setup() {}
  virtual void Teardown() {}
  virtual void OnActivate() { StopCycle(); }
  virtual void OnDeactivate() { StartCycle(); }
  virtual void OnWorldSwitched();
  virtual void OnShowUp() = 0;
  virtual void OnHideAway() = 0;

  bool IsActive() const;  // the boost runs
  void StartCycle();
  void StopCycle();
  bool TakeFirstTime() { return std::exchange(firstTime_, false); }

 private:
  void Follow();
  void OnPowerUpChanged(Corvane::Idle::PowerUp& powerUp, std::string_view what);
  engine::Routine Hiding();
  engine::Routine Showing();

  engine::Ref<Corvane::Idle::PowerUp> heard_;
  engine::RoutineHandle hiding_, showing_;
  float showingTime_ = 0;
  bool wasActive_ = false, firstTime_ = false, cycleStarted_ = false;
};
