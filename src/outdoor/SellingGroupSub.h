#pragma once
#include "engine/reflect/Type.h"
#include "factory/machines/IndoorSub.h"

class SellingGroup;

/// The base of what belongs to a selling dock.
class SellingGroupSub : public MachineGroupSub {
 public:
  ::SellingGroup* SellingGroup() const;

 private:
  mutable engine::Ref<::SellingGroup> sellingGroup_;
};

/// Marks where the trucks of a lane are loaded.
class SellingPathPickupLocator : public engine::Component {
  DESCRIBED(SellingPathPickupLocator, engine::Component)
};
