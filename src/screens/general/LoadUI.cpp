#include "screens/general/LoadUI.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

DESCRIBE(LoadUI) {
  type.Field<&LoadUI::main>("main");
  type.Field<&LoadUI::prestige>("prestige");
  type.Property<&LoadUI::Progress>("Progress");
  type.Method<&LoadUI::Show>("Show");
  type.Method<&LoadUI::Hide>("Hide");
  type.Method<&LoadUI::ShowPrestige>("ShowPrestige");
  type.Method<&LoadUI::HidePrestige>("HidePrestige");
}

void LoadUI::OnNewSingletonInstance() { engine::Scenes::Current().KeepAcrossLoads(&Owner()); }

void LoadUI::OnWake() {
  SingletonMono::OnWake();
  HidePrestige();
}

void LoadUI::OnEnable() { UniverseController::Happened().Set<&LoadUI::OnUniverse>(this); }

void LoadUI::OnUniverse(UniverseController&, UniverseController::Moment moment) {
  using Moment = UniverseController::Moment;
  if (moment == Moment::WorldShown) Hide();
  if (moment == Moment::BeforePrestige) ShowPrestige();
  if (moment == Moment::Prestiged) HidePrestige();
}

void LoadUI::OnFrame() {
  constexpr float kProgress = 1;  // most of it in a second
  if (progress_ == reached_) return;
  const float step = kProgress * engine::Time().realDelta;
  progress_ = std::clamp(reached_, progress_ - step, progress_ + step);
  TriggerChanged(-1);
}
