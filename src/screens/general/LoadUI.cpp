#include "screens/general/LoadUI.h"

#include <algorithm>

#include "engine/canvas/CanvasGroup.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "utility/runtime/TimeManager.h"

namespace TimeManager = ElbrinExtra::TimeManager;

DESCRIBE(LoadUI) {
  type.Field<&LoadUI::main>("main");
  type.Field<&LoadUI::prestige>("prestige");
  type.Property<&LoadUI::Progress>("Progress");
  type.Method<&LoadUI::Show>("Show");
  type.Method<&LoadUI::Hide>("Hide");
  type.Method<&LoadUI::ShowPrestige>("ShowPrestige");
  type.Method<&LoadUI::HidePrestige>("HidePrestige");
}

namespace {

constexpr float kHurry = 6;     // how much faster the game runs while nobody sees how a world begins
constexpr float kProgress = 1;  // most of it in a second
constexpr float kFade = 0.4f;   // seconds
constexpr float kReading = 2.5f;

}  // namespace

void LoadUI::OnNewSingletonInstance() { engine::Scenes::Current().KeepAcrossLoads(&Owner()); }

void LoadUI::OnWake() {
  SingletonMono::OnWake();
  prestige->SetActive(false);
  Hurry(main->ActiveSelf());
}

void LoadUI::OnEnable() { UniverseController::Happened().Set<&LoadUI::OnUniverse>(this); }

void LoadUI::OnUniverse(UniverseController&, UniverseController::Moment moment) {
  using Moment = UniverseController::Moment;
  if (moment == Moment::WorldShown) Hide();
  if (moment == Moment::BeforePrestige) ShowPrestige();
  if (moment == Moment::Prestiged) HidePrestige();
}

void LoadUI::Show() {
  Hurry(true);
  Cover(*main, mainFade_);
}
void LoadUI::Hide() {
  Hurry(false);
  Uncover(*main, mainFade_);
}
void LoadUI::ShowPrestige() { Cover(*prestige, prestigeFade_); }

/// What opens and begins in the new factory waits until the player has read its name.
void LoadUI::HidePrestige() {
  TimeManager::Change(0, kReading, /*realtime=*/true);
  Uncover(*prestige, prestigeFade_, kReading);
}

void LoadUI::Hurry(bool on) {
  if (on == (hurry_ != nullptr)) return;
  if (on) {
    hurry_ = TimeManager::Change(kHurry);
  } else {
    TimeManager::RemoveTimeEntry({std::exchange(hurry_, nullptr)});
  }
}

void LoadUI::OnFrame() {
  if (progress_ == reached_) return;
  const float step = kProgress * engine::Time().realDelta;
  progress_ = std::clamp(reached_, progress_ - step, progress_ + step);
  TriggerChanged(-1);
}

// ---- what is behind it comes into view

void LoadUI::Cover(engine::SceneObject& screen, engine::RoutineHandle& fade) {
  fade.Stop();
  screen.SetActive(true);
  screen.Get<engine::CanvasGroup>()->SetAlpha(1);
}

void LoadUI::Uncover(engine::SceneObject& screen, engine::RoutineHandle& fade, float delay) {
  fade.Stop();
  fade = StartRoutine(Fade(&screen, delay));
}

engine::Routine LoadUI::Fade(engine::Ref<engine::SceneObject> screen, float delay) {
  if (delay > 0) co_await engine::RealSeconds(delay);
  for (float left = kFade; left > 0; left -= engine::Time().realDelta) {
    screen->Get<engine::CanvasGroup>()->SetAlpha(left / kFade);
    co_await engine::NextFrame();
  }
  screen->SetActive(false);
}
