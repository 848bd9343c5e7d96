#pragma once
#include <string_view>

#include "engine/routine/Routine.h"
#include "screens/hud/SideButtonTimer.h"

class RightUITrigger;
namespace Corvane::Idle {
class PowerUp;
class PowerUpView;
class World;
}  // namespace Corvane::Idle

/// Offers double speed for a moment, again and again, as long as there are machines that are slow enough to
/// gain by it.
class PowerUpSpeedOfferer : public engine::Component, public ISideOffer {
  DESCRIBED(PowerUpSpeedOfferer, engine::Component, ISideOffer)

 public:
  engine::Ref<RightUITrigger> trigger;  // holds its button
  float showingDuration = 12;           // in seconds
  float factor = 0.66f;                 // of the levels of its speed: above that, a machine is fast

  bool HasTimer() const override { return showingDuration > 0; }
  float RemainingFactor() const override;
  Corvane::Idle::PowerUp* PowerUp() const;

  /// There may be a video now, or none any more.
  void HandleOnAdsAvailable() { Evaluate(); }
  /// It was refused, or has to wait for its turn.
  void EnterHidingTime();

  void OnStart() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

 private:
  Corvane::Idle::PowerUpView& View() const;
  void Follow();
  void OnWorldSwitched();
  void OnPowerUpChanged(Corvane::Idle::PowerUp& powerUp, std::string_view what);
  void DrawHiddenDuration();
  void Hide();
  void Evaluate();
  bool HasSlowMachine(const Corvane::Idle::World& world) const;
  void StartSteps();
  engine::Routine Steps();

  mutable engine::Ref<Corvane::Idle::PowerUpView> view_;
  engine::Ref<Corvane::Idle::PowerUp> heard_;
  engine::RoutineHandle steps_;
  float time_ = 0;             // since it came last
  float hiddenDuration_ = 30;  // from its end to its next turn
  bool isHiding_ = false, wasActive_ = false;
};
