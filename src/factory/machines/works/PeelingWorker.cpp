#include "factory/machines/works/PeelingWorker.h"

#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "factory/machines/works/Dust.h"
#include "factory/machines/works/LogMeasure.h"
#include "factory/machines/works/WorkingBase.h"
#include "motion/components/WorkerAvatarTransform.h"
#include "utility/runtime/TransformUtilities.h"

using namespace engine;

DESCRIBE(PeelingWorker) {
  type.Field<&PeelingWorker::carryPointTransform>("carryPointTransform");
  type.Field<&PeelingWorker::distanceToLog>("distanceToLog");
  type.Field<&PeelingWorker::startPointOffset>("startPointOffset");
  type.Field<&PeelingWorker::peelingDust>("peelingDust");
}

void PeelingWorker::Init() {
  MachineWorker::Init();
  StopDust(peelingDust);
}

void PeelingWorker::Setup(const WorkingBase& workingBase, std::int32_t number,
                          MachineNamespace::TaskEventListener* listener, const LocationData& outPort,
                          Action shippingTaskDone, AnimationName sawHash) {
  id = number;
  shippingTaskDone_ = std::move(shippingTaskDone);
  sawHash_ = sawHash;

  const SceneObject& bench = workingBase.Owner();
  const float side = number == 0 ? 1.0f : -1.0f, length = workingBase.Length();
  const bool liesAlongX = length == workingBase.bounds.size.x;
  const glm::vec3 along = liesAlongX ? kRight : kForward, across = liesAlongX ? kForward : kRight;
  peelingTask_.startPoint =
      bench.ToWorld(workingBase.bounds.center + along * (side * (length / 2 + startPointOffset)));
  peelingTask_.endPoint = bench.Position() + bench.Right() * (side * LogMeasure(1));
  peelingTask_.perpendicularOffset = bench.Rotation() * across * (-side * LogMeasure(2) * distanceToLog);
  peelingTask_.peelingDust = peelingDust;
  peelingTask_.Init(*this, listener);
  shippingTask_.SetEndPoint(outPort);
  shippingTask_.Init(*this, this);
  shippingTask_.Setup(*this);
  ResetToDefault();
}

void PeelingWorker::SwitchTask() {
  TriggerBringAnimation();
  SetTask(&shippingTask_);
}

Ref<WorkerAvatarTransform> PeelingWorker::LHandTransform() { return FigurePlace(0); }
Ref<WorkerAvatarTransform> PeelingWorker::RHandTransform() { return FigurePlace(1); }
SceneObject& PeelingWorker::GetHandTransform() { return LHandTransform()->Owner(); }

void PeelingWorker::OnTaskDone(MachineNamespace::Worker& /*owner*/) {
  if (shippingTaskDone_) shippingTaskDone_();
}

void PeelingWorker::PickUpSomething(SceneObject& t, Action action) {
  SceneObject& carryPoint = carryPointTransform ? *carryPointTransform : Owner();
  const float seconds = 0.5f / SpeedScale();
  RotateTo(t, carryPoint.Rotation(), seconds).SetId({this, "pick up"}).Link(Owner());
  JumpTo(t, carryPoint.Position(), LogMeasure(2), 1, seconds)
      .SetId({this, "pick up"})
      .Link(Owner())
      .OnComplete([&t, &carryPoint, action = std::move(action)] {
        Tavomir::Utilities::AttachToParent(t, &carryPoint);
        if (action) action();
      });
}
