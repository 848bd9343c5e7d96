#include "screens/outdoor/ForestPopup.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "outdoor/ChopperGroupData.h"
#include "outdoor/ForestGroupData.h"
#include "outdoor/OutdoorManager.h"
#include "outdoor/PlanterGroupData.h"
#include "screens/outdoor/ForestStatisticsView.h"

DESCRIBE(ForestPopup) { type.Field<&ForestPopup::statistics>("statistics"); }

void ForestPopup::OnBeginShow(const engine::Value& /*data*/, bool /*animated*/) {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  const OutdoorManager* outdoor = world ? world->OutdoorManager() : nullptr;
  if (!outdoor) return;
  statistics->Setup(engine::Make<ForestStatisticsData>(
      outdoor->ForestGroupData(), outdoor->ChopperGroupData(), outdoor->PlanterGroupData()));
}

void ForestPopup::OnDismissed() { statistics->TearDown(); }
