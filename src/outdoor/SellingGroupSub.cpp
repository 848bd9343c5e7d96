#include "outdoor/SellingGroupSub.h"

#include "engine/reflect/Describe.h"
#include "outdoor/SellingGroup.h"

DESCRIBE(SellingPathPickupLocator) {}

SellingGroup* SellingGroupSub::SellingGroup() const {
  return ElbrinExtra::ObjectExtensions::AutoGetParentAndCache(this, sellingGroup_, true);
}
