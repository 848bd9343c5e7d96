#include "motion/components/WorkerCommon.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "motion/SimpleMover.h"
#include "motion/components/WorkerAvatar.h"
#include "utility/runtime/TweenSpeedup.h"

using ElbrinExtra::TweenSpeedup;
using ElbrinExtra::ObjectExtensions::AutoGetAndCache;
using ElbrinExtra::Pathing::SimpleMover;

DESCRIBE(WorkerCommon) {}

SimpleMover* WorkerCommon::Mover() const { return AutoGetAndCache(this, mover_, true); }
TweenSpeedup* WorkerCommon::MoveSpeedup() const { return AutoGetAndCache(this, moveSpeedup_, true); }
WorkerAvatar* WorkerCommon::Avatar() const { return AutoGetAndCache(this, avatar_, true); }

float WorkerCommon::MoveSpeed() const {
  return Mover()->moveSpeed * (MoveSpeedup() ? MoveSpeedup()->TimeScale() : 1);
}
void WorkerCommon::SetMoveSpeed(float speed) {
  if (MoveSpeedup()) MoveSpeedup()->SetTimeScale(speed / Mover()->moveSpeed);
}

void WorkerCommon::MoveTo(glm::vec3 target, float distance, engine::Callback<> onComplete) {
  const auto params = std::make_shared<SimpleMover::MoveParams>();
  params->onComplete = std::move(onComplete);
  Mover()->Stop();
  Mover()->MoveTo(CalculateStandPosition(target, distance), params);
}

glm::vec3 WorkerCommon::CalculateStandPosition(glm::vec3 target, float distance) const {
  return target + engine::Normalized(Owner().Position() - target) * distance;
}

void WorkerCommon::StandAt(glm::vec3 target, float distance) {
  Mover()->Stop();
  Owner().SetPosition(CalculateStandPosition(target, distance));
  const glm::vec3 forward = target - Owner().Position();
  if (forward == glm::vec3(0)) return;
  Owner().SetRotation(engine::LookRotation(forward, engine::kUp));
  Mover()->SetTargetForward(forward);
}
