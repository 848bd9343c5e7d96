#include "screens/statistics/StatisticsPopup.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"

DESCRIBE(StatisticsPopup) { type.Field<&StatisticsPopup::view>("view"); }
DESCRIBE(FactoryManagerPopup) {}
DESCRIBE(MarketingExpertPopup) {}

void StatisticsPopup::OnBeginShow(const engine::Value& /*data*/, bool /*animated*/) {
  if (World()) view->Setup(engine::Make<FactoryStatisticsData>(World()));
}

void StatisticsPopup::OnDismissed() { view->TearDown(); }
