#include "screens/factory/MachineStatisticsViews.h"

#include "factory/machines/MachineData.h"

DESCRIBE(MachineGroupStatisticsView) { type.Property<&MachineGroupStatisticsView::Unlocked>("Unlocked"); }
DESCRIBE(MachineStatisticsView) { type.Property<&MachineStatisticsView::Unlocked>("Unlocked"); }

bool MachineStatisticsView::Unlocked() const { return Data() && Data()->Machine()->isUnlocked(); }
