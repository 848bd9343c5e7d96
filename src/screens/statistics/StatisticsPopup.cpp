#include "screens/statistics/StatisticsPopup.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"

DESCRIBE(StatisticsPopup) { type.Field<&StatisticsPopup::view>("view"); }
DESCRIBE(FactoryManagerPopup) {}
DESCRIBE(MarketingExpertPopup) {}

void StatisticsPopup::OnBeginShow(const engine::Value& /*data*/, bool /*animated*/) {
  if (auto* world = Corvane::Idle::Universe::CurrentWorld()) {
    view->Setup(engine::Make<FactoryStatisticsData>(world));
  }
}

void StatisticsPopup::OnDismissed() { view->TearDown(); }
