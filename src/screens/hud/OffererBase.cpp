#include "screens/hud/OffererBase.h"

#include "app/world/PowerUp.h"
#include "app/world/Universe.h"
#include "engine/canvas/RectTransform.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

using Corvane::Idle::Universe;

DESCRIBE(OffererBase) {
  type.Field<&OffererBase::showingDuration>("showingDuration");
  type.Field<&OffererBase::hidingDuration>("hidingDuration");
  type.Field<&OffererBase::target>("target");
  using Tool = MasterTool::MethodAttribute;
  type.Method<&OffererBase::HideAway>("HideAway");
  type.Method<&OffererBase::TestShow>("TestShow").With<Tool>("", "Show");
  type.Method<&OffererBase::TestHide>("TestHide").With<Tool>("", "Hide");
  type.Method<&OffererBase::TestTimeOut>("TestTimeOut").With<Tool>("", "x2 Timeout");
}

bool OffererBase::IsActive() const { return PowerUp() && PowerUp()->Activated(); }

void OffererBase::OnStart() {
  if (IsActive()) {
    OnActivate();
  } else if (StartOnAwake() && PowerUp()) {
    OnDeactivate();
  }
  Setup();
  Follow();
  if (Universe* universe = Universe::Instance())
    universe->OnWorldSwitched.Set<&OffererBase::OnWorldSwitched>(this);
}

/// Its routines have ended when its object was off.
void OffererBase::OnEnable() {
  if (cycleStarted_) HideAway();
}

void OffererBase::OnDestroy() {
  Teardown();
  if (heard_) heard_->OnChanged.Remove<&OffererBase::OnPowerUpChanged>(this);
  if (Universe* universe = Universe::Instance())
    universe->OnWorldSwitched.Remove<&OffererBase::OnWorldSwitched>(this);
}

void OffererBase::Follow() {
  if (heard_) heard_->OnChanged.Remove<&OffererBase::OnPowerUpChanged>(this);
  heard_ = PowerUp();
  wasActive_ = IsActive();
  if (heard_) heard_->OnChanged.Add<&OffererBase::OnPowerUpChanged>(this);
}

void OffererBase::OnWorldSwitched() {
  ResetPowerUp();
  Follow();
  StopCycle();
  if (StartOnAwake() && PowerUp() && !IsActive()) StartCycle();
}

void OffererBase::OnPowerUpChanged(Corvane::Idle::PowerUp& powerUp, std::string_view /*what*/) {
  if (powerUp.Activated() == wasActive_) return;
  wasActive_ = powerUp.Activated();
  wasActive_ ? OnActivate() : OnDeactivate();
}

// ---- come and go

void OffererBase::StartCycle() {
  if (std::exchange(cycleStarted_, true)) return;
  firstTime_ = true;
  if (ShowFirst()) {
    ShowUp();
  } else {
    hiding_ = StartRoutine(Hiding());
  }
}

void OffererBase::StopCycle() {
  OnHideAway();
  hiding_.Stop();
  showing_.Stop();
  cycleStarted_ = false;
}

engine::Routine OffererBase::Hiding() {
  constexpr float kStep = 0.5f;
  const float duration = HidingDuration();
  for (float time = 0; time < duration; time += kStep) co_await engine::Seconds(kStep);
  ShowUp();
}

void OffererBase::ShowUp() {
  hiding_.Stop();
  showing_.Stop();
  showing_ = StartRoutine(Showing());
  OnShowUp();
}

engine::Routine OffererBase::Showing() {
  showingTime_ = 0;
  do {
    co_await engine::NextFrame();
    showingTime_ += engine::Time().delta;
  } while (showingTime_ < showingDuration);
  HideAway();
}

void OffererBase::HideAway() {
  OnHideAway();
  showing_.Stop();
  hiding_.Stop();
  if (!IsActive()) hiding_ = StartRoutine(Hiding());
}

// ---- for developers

std::int32_t OffererBase::Order() const { return Owner().SiblingIndex() + 10; }

void OffererBase::TestTimeOut() {
  OnActivate();
  OnDeactivate();
}
