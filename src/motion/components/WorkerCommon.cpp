#include "motion/components/WorkerCommon.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "motion/SimpleMover.h"
#include "motion/components/WorkerAvatar.h"
#include "motion/paths/NodeMoverUtils.h"
#include "motion/paths/OWNodeGroup.h"
#include "utility/runtime/TweenSpeedup.h"

using ElbrinExtra::TweenSpeedup;
using ElbrinExtra::ObjectExtensions::AutoGetAndCache;
using ElbrinExtra::Pathing::SimpleMover;

DESCRIBE(WorkerCommon) { type.Field<&WorkerCommon::ways>("ways"); }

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
  Mover()->Stop();
  onArrived_ = std::move(onComplete);
  way_ = FindWay(target);
  const glm::vec3 from = way_.empty() ? Owner().Position() : way_.front();
  way_.insert(way_.begin(), target + engine::Normalized(from - target) * distance);
  WalkOn();
}

void WorkerCommon::WalkOn() {
  const auto leg = std::make_shared<SimpleMover::MoveParams>();
  leg->onComplete = {this, [this] {
                       if (!way_.empty()) return WalkOn();
                       const engine::Callback<> arrived = std::exchange(onArrived_, {});
                       arrived();
                     }};
  const glm::vec3 next = way_.back();
  way_.pop_back();
  Mover()->MoveTo(next, leg);
}

/// The corners on his way, the last one first.
std::vector<glm::vec3> WorkerCommon::FindWay(glm::vec3 target) const {
  std::vector<glm::vec3> way;
  if (!ways) return way;
  const glm::vec3 start = Owner().Position();
  std::vector<ElbrinExtra::Pathing::OWNode*> nodes;
  ElbrinExtra::Pathing::NodeMoverUtils::FindPath(ways->GetNearestNode(start), ways->GetNearestNode(target),
                                                 nodes);
  if (nodes.size() < 2) return way;
  for (const auto* node : nodes) way.insert(way.begin(), node->Pos());
  // He neither goes back to the first one nor past his goal.
  const auto isBetween = [](glm::vec3 place, glm::vec3 end, glm::vec3 next) {
    return glm::distance(place, next) < glm::distance(end, next);
  };
  if (isBetween(start, way.back(), way[way.size() - 2])) way.pop_back();
  if (way.size() > 1 && isBetween(target, way[0], way[1])) way.erase(way.begin());
  return way;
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
