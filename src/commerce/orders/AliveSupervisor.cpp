#include "commerce/orders/AliveSupervisor.h"

#include "engine/content/Instantiate.h"
#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "motion/components/WorkerAvatar.h"
#include "ui/framework/popups/PopupController.h"
#include "utility/runtime/ObjectExtensions.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(AliveSupervisor) {
  type.Field<&AliveSupervisor::avatarRoot>("avatarRoot");
  type.Property<&AliveSupervisor::Supervisor, &AliveSupervisor::SetSupervisor>("Supervisor");
  type.Method<&AliveSupervisor::AnimateToState>("AnimateToState");
  type.Method<&AliveSupervisor::OnClickerPressed>("OnClickerPressed");
}

const std::vector<std::string>& AliveSupervisor::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "upgrade"};
  return filters;
}

WorkerAvatar* AliveSupervisor::Avatar() const { return AutoGetAndCache(this, avatar_, true); }

void AliveSupervisor::SetSupervisor(::Supervisor* supervisor) {
  if (supervisor_ == supervisor) return;
  Listen(false);
  ClearChildrenOfType<WorkerAvatar>(AvatarRoot(), true);
  supervisor_ = supervisor;
  Listen(true);
  if (const WorkerAvatar* figure = supervisor ? supervisor->AvatarPrefab() : nullptr) {
    engine::SceneObject* copy = engine::Instantiate(figure->Owner(), &AvatarRoot());
    ResetToIdentity(*copy, false);
    avatar_ = copy->Get<WorkerAvatar>();
  }
  AnimateToState(currentAnimState_);
  TriggerChangeAll();
}

void AliveSupervisor::Listen(bool listen) {
  using Self = AliveSupervisor;
  if (!supervisor_) return;
  Follow<&Self::OnChanged>(supervisor_->OnChanged, this, listen);
  Follow<&Self::OnUpgraded>(supervisor_->OnUpgraded, this, listen);
}

void AliveSupervisor::AnimateToState(const std::string& anim) {
  if (anim.empty()) return;
  if (WorkerAvatar* avatar = Avatar()) avatar->AnimateToState(anim, 0.25f);
  currentAnimState_ = anim;
}

void AliveSupervisor::OnClickerPressed() {
  auto* popups = Corvane::PopupController::Instance();
  if (popups && supervisor_) popups->ShowSupervisorPopup(supervisor_.Get(), false, true);
}
