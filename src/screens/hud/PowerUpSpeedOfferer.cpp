#include "screens/hud/PowerUpSpeedOfferer.h"

#include <algorithm>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "app/world/WorldMisc.h"
#include "factory/machines/MachineData.h"
#include "model/idle/Upgradable.h"
#include "screens/common/PowerUpView.h"
#include "screens/common/VideoListener.h"
#include "screens/hud/RightUITrigger.h"

using Corvane::Idle::Universe;
using Corvane::Idle::World;

DESCRIBE(PowerUpSpeedOfferer) {
  type.Field<&PowerUpSpeedOfferer::trigger>("trigger");
  type.Field<&PowerUpSpeedOfferer::showingDuration>("showingDuration");
  type.Field<&PowerUpSpeedOfferer::factor>("factor");
  type.Method<&PowerUpSpeedOfferer::HandleOnAdsAvailable>("HandleOnAdsAvailable");
  type.Method<&PowerUpSpeedOfferer::EnterHidingTime>("EnterHidingTime");
}

float PowerUpSpeedOfferer::RemainingFactor() const {
  return HasTimer() ? std::clamp(1 - time_ / showingDuration, 0.0f, 1.0f) : 0;
}

Corvane::Idle::PowerUpView& PowerUpSpeedOfferer::View() const {
  if (!view_) view_ = Owner().Get<Corvane::Idle::PowerUpView>();
  return *view_;
}
Corvane::Idle::PowerUp* PowerUpSpeedOfferer::PowerUp() const { return View().PowerUp(); }

// ---- the boost that it follows

void PowerUpSpeedOfferer::OnStart() {
  Follow();
  if (Universe* universe = Universe::Instance())
    universe->OnWorldSwitched.Set<&PowerUpSpeedOfferer::OnWorldSwitched>(this);
}
void PowerUpSpeedOfferer::OnDestroy() {
  if (heard_) heard_->OnChanged.Remove<&PowerUpSpeedOfferer::OnPowerUpChanged>(this);
  if (Universe* universe = Universe::Instance())
    universe->OnWorldSwitched.Remove<&PowerUpSpeedOfferer::OnWorldSwitched>(this);
}

void PowerUpSpeedOfferer::OnWorldSwitched() {
  View().Reset();
  Follow();
}

void PowerUpSpeedOfferer::Follow() {
  if (heard_) heard_->OnChanged.Remove<&PowerUpSpeedOfferer::OnPowerUpChanged>(this);
  heard_ = PowerUp();
  if (!heard_) return;
  heard_->OnChanged.Add<&PowerUpSpeedOfferer::OnPowerUpChanged>(this);
  wasActive_ = heard_->Activated();
  DrawHiddenDuration();
  Hide();
}

void PowerUpSpeedOfferer::OnPowerUpChanged(Corvane::Idle::PowerUp& powerUp, std::string_view what) {
  if (what == "state") Evaluate();
  if (powerUp.Activated() == wasActive_) return;
  wasActive_ = powerUp.Activated();
  Hide();
}

// ---- its turns

void PowerUpSpeedOfferer::DrawHiddenDuration() {
  const World* world = Universe::CurrentWorld();
  if (world && world->Misc()) hiddenDuration_ = world->Misc()->X2SpeedPeriod();
}

/// The whole time until its next turn lies before it; while the boost runs, it does not pass.
void PowerUpSpeedOfferer::Hide() {
  trigger->SetShow(false);
  isHiding_ = true;
  time_ = showingDuration;
  if (wasActive_) {
    steps_.Stop();
  } else {
    StartSteps();
  }
}

void PowerUpSpeedOfferer::EnterHidingTime() {
  time_ = showingDuration;
  Evaluate();
}

void PowerUpSpeedOfferer::StartSteps() {
  if (!steps_.IsRunning()) steps_ = StartRoutine(Steps());
}

engine::Routine PowerUpSpeedOfferer::Steps() {
  constexpr float kStep = 0.5f;
  for (;;) {
    co_await engine::Seconds(kStep);
    time_ += kStep;
    if (time_ >= showingDuration + hiddenDuration_) {
      time_ = 0;
      isHiding_ = false;
      Evaluate();
    }
    if (time_ >= showingDuration && !std::exchange(isHiding_, true)) Evaluate();
  }
}

void PowerUpSpeedOfferer::Evaluate() {
  DrawHiddenDuration();
  const World* world = Universe::CurrentWorld();
  const auto* video = Owner().Get<VideoListener>();
  trigger->SetShow(world && PowerUp() && !PowerUp()->Activated() && time_ < showingDuration && video &&
                   video->Available() && HasSlowMachine(*world));
}

bool PowerUpSpeedOfferer::HasSlowMachine(const World& world) const {
  const auto machines = WorldExtensions::UnlockedMainMachines(world);
  return std::any_of(machines.begin(), machines.end(), [this](const MachineData* machine) {
    const Corvane::Idle::Upgradable& speed = *machine->processDurationUpgrade;
    return static_cast<float>(speed.CurrentLevel()) <= factor * static_cast<float>(speed.maxLevel);
  });
}

void PowerUpSpeedOfferer::OnEnable() {
  if (heard_ && !wasActive_) StartSteps();
}
void PowerUpSpeedOfferer::OnDisable() {
  steps_.Stop();
  DrawHiddenDuration();
}
