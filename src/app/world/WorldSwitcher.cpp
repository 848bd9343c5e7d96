#include "app/world/WorldSwitcher.h"

#include <algorithm>

#include "app/world/Universe.h"
#include "app/world/UniverseController.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/popups/PopupController.h"
#include "utility/runtime/DelayedActions.h"

using Corvane::Idle::Universe;

DESCRIBE(WorldSwitcher) {
  type.Field<&WorldSwitcher::type>("type");
  type.Field<&WorldSwitcher::index>("index");
  type.Field<&WorldSwitcher::world>("world");
  type.Method<&WorldSwitcher::Switch>("Switch");
}

/// It stands above, so it is known by its name.
void WorldSwitcher::ShowTransition(Corvane::Idle::World& target) {
  auto* layer = Corvane::WorldTransitionPopupController::Instance();
  const engine::Type* popup = engine::Type::Named("WorldTransitionPopup");
  if (layer && popup) layer->Show(*popup, false, &target, false, true);
}

Corvane::Idle::World* WorldSwitcher::Target() const {
  const Universe& universe = *Universe::Instance();
  const auto& worlds = universe.worlds;
  switch (type) {
    case Type::Next: {
      const auto current = std::find(worlds.begin(), worlds.end(), universe.Current());
      const bool hasNext = current != worlds.end() && current + 1 != worlds.end();
      return (hasNext ? *(current + 1) : worlds.front()).Get();
    }
    case Type::Index:
      return worlds.at(static_cast<std::size_t>(index)).Get();
    default:
      return world.Get();
  }
}

void WorldSwitcher::Switch() {
  if (Universe::IsSwitchingWorld() || leaving_.IsRunning()) return;
  const engine::Ref<Corvane::Idle::World> target = Target();
  if (!target || target.Get() == Universe::Instance()->Current()) return;
  ShowTransition(*target);
  leaving_ =
      Extensions::WaitForNextFrame(*this, [target] { UniverseController::Current()->SwitchWorld(*target); });
}
