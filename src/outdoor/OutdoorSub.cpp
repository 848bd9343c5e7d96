#include "outdoor/OutdoorSub.h"

#include "outdoor/ChopperGroup.h"
#include "outdoor/Forest.h"
#include "outdoor/ForestGroup.h"
#include "outdoor/Outdoor.h"
#include "outdoor/PlanterGroup.h"

using ElbrinExtra::ObjectExtensions::AutoGetParentAndCache;

Outdoor* OutdoorSub::Outdoor() const { return AutoGetParentAndCache(this, outdoor_, true); }
ForestGroup* ForestGroupSub::ForestGroup() const { return AutoGetParentAndCache(this, forestGroup_, true); }
ChopperGroup* ChopperGroupSub::ChopperGroup() const {
  return AutoGetParentAndCache(this, chopperGroup_, true);
}
PlanterGroup* PlanterGroupSub::PlanterGroup() const {
  return AutoGetParentAndCache(this, planterGroup_, true);
}
Forest* ForestSub::Forest() const { return AutoGetParentAndCache(this, forest_, true); }
