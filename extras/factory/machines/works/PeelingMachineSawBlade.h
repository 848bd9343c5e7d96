#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class PrimitiveMachineJoint;
class PrimitiveMachineMotor;
namespace engine {
class ParticleSystem;
}

/// A saw on an arm that comes down through a log.
class PeelingMachineSawBlade : public engine::Component {
  DESCRIBED(PeelingMachineSawBlade, engine::Component)

 public:
  engine::Ref<PrimitiveMachineMotor> motor;  // spins the blade
  engine::Ref<engine::ParticleSystem> dust;
  float LerpValueToPlayDust = 0.7f;  // the arm is in the log from there on
  float Duration = 1;                // seconds of the way down; up takes half of it

  /// The action comes when the log is through.
  void Cut(std::function<void()> action);

  void OnStart() override;

 private:
  PrimitiveMachineJoint& Joint() const;
  void OnArmMoved(float value);

  mutable engine::Ref<PrimitiveMachineJoint> joint_;
};
