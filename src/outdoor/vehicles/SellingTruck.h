#pragma once
#include <memory>

#include "engine/reflect/WiredEvent.h"
#include "factory/machines/IndoorSub.h"
#include "model/values/SecuredDouble.h"
#include "utility/core/OrderedMap.h"

class AStorage;
class IPackageData;
class IStorageData;
class Order;
class StackStorageDataMono;
namespace Corvane::Idle {
class IParameter;
}
namespace ElbrinExtra {
class TweenSpeedup;
class VehicleTurning;
}  // namespace ElbrinExtra
namespace ElbrinExtra::Pathing {
class SimplePathMover;
}

/// Takes bundles from the dock to the customers.
class SellingTruck : public IndoorSub {
  DESCRIBED(SellingTruck, engine::Component)

 public:
  float maxWaitTime = 10;           // not read: it waits for what it needs
  float columnHeightToSell = 6.4f;  // it leaves when each column of its load is as high
  engine::WiredEvent<> beginNewMoveEvent, endMoveEvent;

  bool IsAtPickup = false;  // it has come to the dock
  bool HasSold = false;
  bool HasLeft = false;

  AStorage* Storage() const;
  ElbrinExtra::Pathing::SimplePathMover* Mover() const;
  ElbrinExtra::TweenSpeedup* Speedup() const;
  ElbrinExtra::VehicleTurning* Turning() const;
  /// Of the boost that makes it faster; null without one.
  Corvane::Idle::IParameter* SpeedParameter() const { return speedParameter_.Get(); }

  bool IsFull() const;
  bool IsReadyToLeave() const { return isReadyToLeave_; }
  /// Somebody brings it something that it has made room for.
  bool IsBeingLoaded() const;
  /// From now on it takes nothing more.
  void ForceLeave();
  /// Lets it go once there is no more room, or its columns are high enough.
  void CheckFull();
  std::int32_t CountFor(const Order& order) const;  // packages, also those in bundles

  SecuredDouble SellingValue() const;
  /// What each of the orders gets of the load.
  using Deliveries = OrderedMap<Order*, std::int32_t>;
  /// The value of what no order gets. The first that wants a package takes it.
  SecuredDouble GetSellingValueExcludeOrders(const std::vector<Order*>& orders, Deliveries& deliveries) const;
  SecuredDouble GetSellingValueExcludeOrder(Order& order, std::int32_t& delivered) const;

  /// What lies there, with the contents of bundles in their place.
  static std::vector<std::shared_ptr<IPackageData>> Unpacked(const IStorageData* storage);

  void OnWake() override;

 private:
  StackStorageDataMono* Load() const;
  void OnStorageChanged();
  void OnSpeedChanged(Corvane::Idle::IParameter& speed);

  bool isReadyToLeave_ = false;
  engine::Ref<Corvane::Idle::IParameter> speedParameter_;
  mutable engine::Ref<AStorage> storage_;
  mutable engine::Ref<StackStorageDataMono> load_;
  mutable engine::Ref<ElbrinExtra::Pathing::SimplePathMover> mover_;
  mutable engine::Ref<ElbrinExtra::TweenSpeedup> speedup_;
  mutable engine::Ref<ElbrinExtra::VehicleTurning> turning_;
};
