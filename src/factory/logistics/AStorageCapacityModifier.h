#pragma once
#include "app/life/AWorldManager.h"
#include "engine/reflect/WiredEvent.h"

/// Works out how much the storages of a group hold.
class AStorageCapacityModifier : public AWorldManager {
  DESCRIBED(AStorageCapacityModifier, AWorldManager)

 public:
  engine::WiredEvent<engine::Ref<AStorageCapacityModifier>> onCapacityChanged;

  float FinalCapacity() const { return finalCapacity_; }
  void SetFinalCapacity(float capacity) { finalCapacity_ = capacity; }
  virtual float MaxCapacity() const = 0;
  engine::Object* ATarget() const { return target_.Get(); }
  virtual void Manage(engine::Object* target) { target_ = target; }
  void Refresh();

  std::string Key() const override { return "AStorageCapacityModifier"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override { Refresh(); }
  void RedataReset() override { finalCapacity_ = 0; }
  void AfterRedata() override { Refresh(); }

 protected:
  virtual float CalculateCapacity() const = 0;
  virtual void ApplyCapacity(float capacity) = 0;

 private:
  float finalCapacity_ = 0;
  engine::Ref<engine::Object> target_;
};

/// The same for something of one type. For anything else it has no target.
template <class T> class AStorageCapacityModifierOf : public AStorageCapacityModifier {
 public:
  T* Target() const { return dynamic_cast<T*>(ATarget()); }
};
