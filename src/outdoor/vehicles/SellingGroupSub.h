#pragma once
#include "factory/machines/IndoorSub.h"

class SellingGroup;

/// The base of what belongs to a selling dock.
class SellingGroupSub : public MachineGroupSub {
 public:
  ::SellingGroup* SellingGroup() const;

 private:
  mutable engine::Ref<::SellingGroup> sellingGroup_;
};
