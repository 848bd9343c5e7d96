#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class PrimitiveMachineJoint;

/// Two arms that kick a log off its carriage.
class PeelingMachinePusher : public engine::Component {
  DESCRIBED(PeelingMachinePusher, engine::Component)

 public:
  engine::Ref<PrimitiveMachineJoint> joint1, joint2;
  float Duration = 0.5f;  // seconds of their way back; out takes half of it

  /// The action comes when the arms are out.
  void Push(std::function<void()> action = {});
  void ResetToDefault();
};
