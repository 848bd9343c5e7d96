#pragma once
#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class PrimitiveMachinePart;

/// The carriage of a machine, on which packages move.
class AMachinePackageCarrier : public engine::Component {
  DESCRIBED(AMachinePackageCarrier, engine::Component)

 public:
  engine::Event<> OnReachedTheEnd;
  engine::Event<> OnUpdate;  // in each frame in which it is driven

  /// It moves from now on, if its drive runs.
  virtual void AttachCarrierToGear() = 0;
  virtual void Pause() = 0;
  virtual void Run() = 0;
  /// Back at its start, where it stays.
  virtual void ResetToDefault() = 0;
  /// Seconds for the whole way at speed 1.
  virtual float NormalDuration() const = 0;
  virtual float SpeedScale() const = 0;
  virtual void SetSpeedScale(float scale) = 0;
  virtual PrimitiveMachinePart& MachinePart() const = 0;
};
