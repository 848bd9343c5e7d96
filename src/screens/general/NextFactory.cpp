#include "screens/general/NextFactory.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"

DESCRIBE(NextFactory) {
  type.Field<&NextFactory::title>("title");
  type.Field<&NextFactory::description>("description");
}

void NextFactory::OnEnable() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  const auto* next = world ? world->NextPrestigeInfo() : nullptr;
  title->SetText(next ? next->title() : "");
  description->SetText(next ? next->desc() : "");
}
