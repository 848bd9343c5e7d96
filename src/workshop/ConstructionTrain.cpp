#include "workshop/ConstructionTrain.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "motion/paths/SimplePath.h"
#include "motion/paths/SimplePathMover.h"
#include "utility/runtime/Logger.h"

using ElbrinExtra::Pathing::SimplePathMover;

DESCRIBE(ConstructionTrain) {
  type.Field<&ConstructionTrain::connector>("connector");
  type.Field<&ConstructionTrain::beginNewMoveEvent>("beginNewMoveEvent");
  type.Field<&ConstructionTrain::endMoveEvent>("endMoveEvent");
}

SimplePathMover* ConstructionTrain::Mover() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, mover_, true);
}

void ConstructionTrain::SetPath(ElbrinExtra::Pathing::SimplePath* path) { path_ = path; }

void ConstructionTrain::RegisterRequest(engine::SceneObject& requestor, bool goIn, bool isWanted) {
  const TrainRequest request{&requestor, goIn};
  if (!isWanted) {
    std::erase(requests_, request);
  } else if (std::find(requests_.begin(), requests_.end(), request) == requests_.end()) {
    requests_.push_back(request);
  }
  ThinkAndMove();
}

void ConstructionTrain::ThinkAndMove() {
  if (IsGoingIn() || IsGoingOut()) return;  // it thinks again when it arrives
  std::erase_if(requests_, [](const TrainRequest& one) { return !one.requestor; });
  if (requests_.empty()) return;
  if (!path_) return Logger::Error<ConstructionTrain>(this, "Train has no path");
  const bool goIn = requests_.front().needTrainIn;
  if (goIn && !IsIn()) GoIn(*path_);
  if (!goIn && !IsOut()) GoOut(*path_);
}

void ConstructionTrain::Go(ElbrinExtra::Pathing::SimplePath& path, State way, State end) {
  Mover()->Stop();
  state_ = way;
  const auto drive = std::make_shared<SimplePathMover::PathMoveParams>();
  drive->flip = way == State::GoingIn;
  drive->onComplete = {this, [this, end] {
                         state_ = end;
                         endMoveEvent();
                         ThinkAndMove();
                       }};
  Mover()->MoveAlong(path, drive);
  beginNewMoveEvent();
}
