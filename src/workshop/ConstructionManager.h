#pragma once
#include <memory>
#include <vector>

#include "app/world/AWorldManager.h"
#include "workshop/ResourceAmount.h"

class AVehicleGroupData;
class Blueprint;
class ConstructionOrder;

/// The workshop of a world. Nobody builds there yet.
class ConstructionManager : public AWorldManager {
 public:
  engine::Ref<AVehicleGroupData> forkliftGroup;

  std::string Key() const override { return "ConstructionManager"; }
  virtual std::vector<Blueprint*> Blueprints() const { return {}; }
  /// Null when there is no list of orders at all.
  virtual const std::vector<std::shared_ptr<ConstructionOrder>>* Orders() const { return nullptr; }
  virtual void ChangeResourceAmount(ResourceType /*res*/, double /*change*/, bool /*allowOverCapacity*/) {}
};
