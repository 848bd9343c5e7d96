#include "factory/machines/works/PeelingMachineSawBlade.h"

#include "engine/reflect/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "factory/machines/works/PrimitiveMachineJoint.h"
#include "factory/machines/works/PrimitiveMachineMotor.h"

DESCRIBE(PeelingMachineSawBlade) {
  type.Field<&PeelingMachineSawBlade::motor>("motor");
  type.Field<&PeelingMachineSawBlade::dust>("dust");
  type.Field<&PeelingMachineSawBlade::LerpValueToPlayDust>("LerpValueToPlayDust");
  type.Field<&PeelingMachineSawBlade::Duration>("Duration");
}

PrimitiveMachineJoint& PeelingMachineSawBlade::Joint() const {
  if (!joint_) joint_ = Owner().Get<PrimitiveMachineJoint>();
  return *joint_;
}

void PeelingMachineSawBlade::OnStart() {
  if (dust) dust->Stop();
  Joint().OnLerpValueChanged.Set<&PeelingMachineSawBlade::OnArmMoved>(this);
}

void PeelingMachineSawBlade::OnArmMoved(float value) {
  const bool isInLog = value > LerpValueToPlayDust;
  if (dust && isInLog != dust->IsEmitting()) isInLog ? dust->Play() : dust->Stop();
}

void PeelingMachineSawBlade::Cut(std::function<void()> action) {
  motor->Rotate();
  if (dust) dust->Play();
  Joint().LerpToOne(Duration, [this, action = std::move(action)] {
    Joint().LerpToZero(Duration / 2, [this] { motor->Pause(); });
    if (action) action();
  });
}
