#include "outdoor/SellingGroupSub.h"

#include "outdoor/SellingGroup.h"

SellingGroup* SellingGroupSub::SellingGroup() const {
  return ElbrinExtra::ObjectExtensions::AutoGetParentAndCache(this, sellingGroup_, true);
}
