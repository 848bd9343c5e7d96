#pragma once
#include "app/life/WorldSub.h"
#include "engine/reflect/WiredEvent.h"
#include "factory/logistics/ITransporter.h"

class AStorage;
class AVehicleData;
class AVehicleGroup;
namespace Corvane::Idle {
class IParameter;
}

/// A hired vehicle in the scene. While its group is tired it sleeps, until somebody taps it or the sign over
/// it does (`worlds/main/sleep-sign`).
class AVehicle : public WorldSub, public ITransporter {
  DESCRIBED(AVehicle, engine::Component)

 public:
  engine::WiredEvent<> beginNewMoveEvent, endMoveEvent;

  engine::Event<> OnSleepingChanged;  // or its bubble has come or gone
  /// The same for all vehicles.
  static engine::Event<AVehicle&>& OnASleepingChanged();

  virtual AVehicleGroup* VehicleGroup() const = 0;  // null outside one
  virtual AStorage* Storage() const = 0;            // with its load
  IStorageData* Data() const override { return data_.Get(); }
  IStorage* Src() const override { return nullptr; }
  IStorage* Dst() const override { return nullptr; }
  virtual void Setup(IStorageData* data);

  bool IsSleeping() const { return isSleeping_; }
  /// Whether it is of those that can fall asleep.
  virtual bool HasSleepBubble() const;
  float AwakeEnergyRatio() const;
  bool CanStayAwake() const { return AwakeEnergyRatio() > 0; }
  /// Falls asleep or wakes, if it is time for that.
  void UpdateSleeping();
  void InvokeSleepingChanged();
  /// As soon as its group has its data.
  void ConsumeAllAwakeEnergy();

  /// Wakes it, or shows what makes its group better.
  void OnTapped();
  void OnWakeUpTapped();

 protected:
  AVehicleData* VehicleData() const;
  virtual bool ShouldSleep() const;
  virtual void OnBeginNewMove() { beginNewMoveEvent(); }
  virtual void OnEndMove() { endMoveEvent(); }
  /// To the speed of its group.
  void UpdateSpeed();
  virtual void UpdateSpeed(float /*unitsPerSecond*/) {}

 private:
  void OnSpeedParamChanged(Corvane::Idle::IParameter& parameter);
  void OnSupervisorChanged();
  engine::Routine ConsumeOnceThereIsData();

  engine::Ref<IStorageData> data_;
  bool isSleeping_ = false;
};
