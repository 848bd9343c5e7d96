#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"
#include "utility/runtime/IUpdatee.h"

class ANodeVehicle;

/// Stands over a vehicle and tells how long it stays awake, and that it sleeps. What shows it is bound to it.
class VehicleSleepDisplay : public engine::Component,
                            public Corvane::IDataProvider,
                            public ElbrinExtra::IIntervalUpdatee {
  DESCRIBED(VehicleSleepDisplay, engine::Component, Corvane::IDataProvider)

 public:
  /// The one above it, or null.
  ANodeVehicle* Vehicle() const;
  /// It is of those that can fall asleep.
  bool NeedBubble() const;
  bool IsSleeping() const { return isSleeping_; }
  float AwakeEnergy() const;  // from 0 to 1

  void Refresh();
  void OnWakeUpTapped();
  /// It wakes by itself, and the others with it.
  void EndNap();

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  /// "default", and "interval" for what changes all the time.
  const std::vector<std::string>& BindingFilters() const override;

  void OnEnable() override;
  void OnDisable() override;
  void DoUpdateInterval(ElbrinExtra::IntervalUpdate& /*entry*/) override { TriggerChanged("interval"); }

 private:
  mutable engine::Ref<ANodeVehicle> vehicle_;
  bool isSleeping_ = false;
};
