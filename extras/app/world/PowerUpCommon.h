#pragma once
#include <memory>
#include <string>
#include <vector>

#include "app/world/PowerUp.h"

namespace Corvane::Idle {

/// A boost that is switched on and off. The game's own boosts are kinds of PowerUp.
class PowerUpCommon : public engine::Asset, public IDataPersistent, public IParameterContainer {
  DESCRIBED(PowerUpCommon, engine::Asset, IParameterContainer)

 public:
  std::string name, id;
  SecuredDouble factor;
  engine::Ref<PowerUpParameters> parameters;
  std::shared_ptr<Activator> activator = engine::Make<Activator>();

  engine::Event<PowerUpCommon&, int> Changed;  // always with 1

  std::string Key() const override { return id; }
  bool Activated() const { return activated_; }
  PowerUpManager* Manager() const { return manager_; }
  void SetManager(PowerUpManager* manager) { manager_ = manager; }
  SecuredDouble FinalFactor() const { return parameters->Factor()->Value(); }

  void Wakeup();
  void Activate();
  void Deactivate();
  virtual void Resume() {}

  /// Only whether it was on; the boost itself is left alone.
  void SavePersistentData(PersistentData& data) override;
  void LoadPersistentData(PersistentData& data) override;

  std::vector<std::string> Keys() const override;
  IParameter* Get(std::string_view key) const override;

 protected:
  virtual void ActivateInternal(bool /*active*/) {}

 private:
  void Switch(bool active);

  bool activated_ = false;
  PowerUpManager* manager_ = nullptr;  // an asset, which lives as long as this one
};

/// One that ends by itself. Its time does not outlast the game.
class TimedPowerUp : public PowerUpCommon {
  DESCRIBED(TimedPowerUp, PowerUpCommon)

 public:
  SecuredDouble duration;  // in seconds

  SecuredDouble EndTime() const { return endTime_; }
  double Remaining() const;  // below 0 once it is over
  SecuredDouble FinalDuration() const { return parameters->Duration()->Value(); }
  void ExtendDuration(double seconds);

 protected:
  void ActivateInternal(bool active) override;
  void OnEnd() override { check_.Stop(); }

 private:
  engine::Routine Check();

  SecuredDouble endTime_ = 0;
  engine::RoutineHandle check_;
};

}  // namespace Corvane::Idle
