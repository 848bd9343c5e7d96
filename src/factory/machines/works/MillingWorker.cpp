#include "factory/machines/works/MillingWorker.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/works/WorkingBase.h"
#include "motion/components/WorkerAvatarTransform.h"

DESCRIBE(MillingWorker) { type.Field<&MillingWorker::handUpTransform>("handUpTransform"); }

void MillingWorker::Setup(MachineNamespace::TaskEventListener* listener, std::int32_t number,
                          const WorkingBase& workingBase, std::int32_t millingNum,
                          engine::Event<>& signalTask, glm::vec3 offset, std::function<void()> onReady,
                          engine::AnimationName sawHash) {
  id = number;
  sawHash_ = sawHash;
  const engine::SceneObject& bench = workingBase.Owner();
  const glm::vec3 start = CalculateStartPoint(workingBase) * 1.1f;
  const glm::vec3 across = engine::ToEuler(engine::LookRotation(bench.DirectionToWorld(-offset)));
  millingTask_.Setup(*this, LocationData(bench.ToWorld(start + offset), across),
                     LocationData(bench.ToWorld(offset - start), across), millingNum, std::move(onReady));
  millingTask_.Init(*this, listener);
  signalTask.Set<&MillingWorker::OnSignal>(this);
  SetTask(&millingTask_);
}

glm::vec3 MillingWorker::CalculateStartPoint(const WorkingBase& workingBase) {
  const engine::Bounds& log = workingBase.bounds;
  const float half = workingBase.Length() / 2;
  return log.center - (log.size.x >= log.size.z ? glm::vec3(half, 0, 0) : glm::vec3(0, 0, half));
}

engine::SceneObject& MillingWorker::HandTransform() { return FigurePlace(3)->Owner(); }

void MillingWorker::TriggerSawAnimation() { AnimationHelper().SetAnimation(sawHash_); }
void MillingWorker::HoldSaw() { AnimationHelper().SetAnimation("hold_saw"); }
