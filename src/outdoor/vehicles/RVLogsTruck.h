#pragma once
#include "app/life/WorldSub.h"
#include "engine/reflect/WiredEvent.h"
#include "motion/paths/SimplePathMover.h"

class AStackStorage;
class IPackage;
class InstantMultiTransporter;
class RVLogsRunner;
namespace ElbrinExtra {
class VehicleTurning;
}

/// Brings free logs. They fly from it into the log yard.
class RVLogsTruck : public WorldSub {
  DESCRIBED(RVLogsTruck, engine::Component)

 public:
  using SimplePath = ElbrinExtra::Pathing::SimplePath;
  using SimplePathMover = ElbrinExtra::Pathing::SimplePathMover;

  engine::WiredEvent<> beginNewMoveEvent, endMoveEvent;

  RVLogsRunner* Runner() const;
  SimplePathMover* Mover() const;
  ElbrinExtra::VehicleTurning* Turning() const;  // may be none
  AStackStorage* Storage() const;
  InstantMultiTransporter* IMT() const;
  float Capacity() const;
  bool IsEmpty() const;

  /// So many new logs, in place of what was there.
  void Load(std::int32_t logs);
  void PlaceAtStart(const SimplePath& path);
  void Drive(SimplePath& path, const std::shared_ptr<SimplePathMover::PathMoveParams>& way);
  /// Into whatever storages for logs the factory has.
  void BeginUnloading();
  void EndUnloading();

  void OnWake() override;

 private:
  void OnUnloaded(IPackage* package);

  mutable engine::Ref<RVLogsRunner> runner_;
  mutable engine::Ref<SimplePathMover> mover_;
  mutable engine::Ref<ElbrinExtra::VehicleTurning> turning_;
  mutable engine::Ref<AStackStorage> storage_;
  mutable engine::Ref<InstantMultiTransporter> imt_;
};
