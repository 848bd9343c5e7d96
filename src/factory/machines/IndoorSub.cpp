#include "factory/machines/IndoorSub.h"

#include "factory/machines/Indoor.h"
#include "factory/machines/MachineGroup.h"

using ElbrinExtra::ObjectExtensions::AutoGetParentAndCache;

Indoor* IndoorSub::Indoor() const { return AutoGetParentAndCache(this, indoor_, true); }
AMachineGroup* MachineGroupSub::MachineGroup() const { return AutoGetParentAndCache(this, group_, true); }
