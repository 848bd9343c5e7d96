/*
 * Holds the current world for a view and passes each change on to whatever is bound to it.
 * SetWorld is the one place that writes the reference, and ResetWorld feeds it with the universe's
 * current world, on enabling and on each switch. If there is no universe yet on enabling,
 * subscribing is put off until a current world exists.
 */
#include "screens/common/ACurrentWorldView.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/DelayedActions.h"

using Corvane::Idle::Universe;

DESCRIBE(ACurrentWorldView) {
  type.Field<&ACurrentWorldView::onWorldSet>("onWorldSet");
  type.Property<&ACurrentWorldView::World>("World");
  type.Property<&ACurrentWorldView::IsMainWorld>("IsMainWorld");
  type.Property<&ACurrentWorldView::IsEventWorld>("IsEventWorld");
}

bool ACurrentWorldView::IsMainWorld() const { return world_ && world_->Index() == 0; }
bool ACurrentWorldView::IsEventWorld() const { return world_ && world_->IsEventWorld(); }

void ACurrentWorldView::SetWorld(Corvane::Idle::World* world) {
  // The order matters to derived views: in this hook World() still gives the old world, in the
  // next one the new. Bindings and onWorldSet listeners come last, when both hooks are done.
  BeforeWorldSwitch();
  world_ = world;
  AfterWorldSwitch();
  TriggerChangedAll();
  InvokeWorldSet();
}

void ACurrentWorldView::ResetWorld() { SetWorld(Universe::CurrentWorld()); }

void ACurrentWorldView::TriggerChanged(std::int32_t mask) {
  IDataProvider::TriggerChanged(mask);
  ElbrinExtra::DataArchitecture::IDataHolderUtils::InvokeDataChanged(*this, mask);
}

void ACurrentWorldView::OnEnable() {
  const auto follow = [this] {
    // Asked again because the wait may end after the view was disabled, and OnDisable would then
    // have run too early to remove this subscription.
    if (Enabled()) Universe::Instance()->OnWorldSwitched.Set<&ACurrentWorldView::ResetWorld>(this);
  };
  if (Universe::Instance()) {
    follow();  // first: whatever fails in this world, the next one is shown
    return ResetWorld();
  }
  ResetWorld();
  Extensions::WaitUntil(
      *this, [] { return Universe::CurrentWorld() != nullptr; },
      [this, follow] {
        follow();
        // A world that was set during the wait is kept; only a view that is still empty takes the
        // current one.
        if (Enabled() && !World()) ResetWorld();
      });
}

void ACurrentWorldView::OnDisable() {
  if (Universe* universe = Universe::Instance()) {
    universe->OnWorldSwitched.Remove<&ACurrentWorldView::ResetWorld>(this);
  }
}
