#include "screens/supervisors/SheetSupervisorView.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "screens/supervisors/SupervisorView.h"

DESCRIBE(SheetSupervisorView) {
  type.Property<&SheetSupervisorView::World>("World");
  type.Property<&SheetSupervisorView::ShowNoti>("ShowNoti");
  type.Property<&SheetSupervisorView::EffectLine>("EffectLine");
  type.Method<&SheetSupervisorView::OpenSupervisorPopup>("OpenSupervisorPopup");
  type.Method<&SheetSupervisorView::Unlock>("Unlock");
  type.Method<&SheetSupervisorView::RefreshUI>("RefreshUI");
}

bool SheetSupervisorView::ShowNoti() const { return Data() && Data()->CanUnlockOrUpgrade(); }

std::string SheetSupervisorView::EffectLine() const {
  if (!Data()) return {};
  if (!IsHired()) return SupervisorView::HiringText(*Data());
  return SupervisorView::NowText(*Data()) + " · " + Data()->EffectText();
}

void SheetSupervisorView::OnClickEvent() {
  ClickEvent(Data());
  SupervisorView::ShowPopupOf(Data(), false);
}

void SheetSupervisorView::Listen(bool listen) {
  if (world_) world_->OnChanged.Remove<&SheetSupervisorView::OnWorldChanged>(this);
  if (listen) world_ = Corvane::Idle::Universe::CurrentWorld();
  if (!Data()) return;
  if (listen && world_) world_->OnChanged.Add<&SheetSupervisorView::OnWorldChanged>(this);
  Follow<&SheetSupervisorView::OnSupervisorChanged>(Data()->OnChanged, this, listen);
  Follow<&SheetSupervisorView::OnSupervisorChanged>(Data()->OnUpgraded, this, listen);
  Follow<&SheetSupervisorView::RefreshUI>(Data()->OnAvailable, this, listen);
}

void SheetSupervisorView::OnWorldChanged(Corvane::Idle::World& /*world*/, std::int32_t what) {
  if (IsMoneyOfSupervisors(what)) TriggerChanged(FlagMoney);
}
