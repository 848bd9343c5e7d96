/*
 * Keeps a badge in step with the current world. Enabling and each world switch run the same pass
 * in ResetAll: stop listening, take the world, let the derived class work out its state, listen
 * again, rebind.
 */
#include "screens/common/AUINotification.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"

using Corvane::Idle::Universe;

DESCRIBE(AUINotification) { type.Property<&AUINotification::World>("World"); }

const std::vector<std::string>& AUINotification::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "dynamic"};
  return filters;
}

void AUINotification::OnEnable() {
  ResetAll();
  // The first pass had no universe to subscribe to, so it is repeated when there is one.
  if (!Universe::Instance()) Universe::WhenThere(*this, [this] { ResetAll(); });
}

void AUINotification::ResetAll() {
  // Comes before world_ changes, so that overrides can still reach the old world to stop listening
  // to it.
  ResetListeners(true, false);
  world_ = Universe::CurrentWorld();
  OnWorldSet();
  ResetListeners(true, true);
  RebindAll();
}

void AUINotification::ResetListeners(bool remove, bool add) {
  Universe* universe = Universe::Instance();
  if (universe && remove) universe->OnWorldSwitched.Remove<&AUINotification::ResetAll>(this);
  if (universe && add) universe->OnWorldSwitched.Add<&AUINotification::ResetAll>(this);
}
