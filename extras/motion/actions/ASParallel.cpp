#include "motion/actions/ASParallel.h"

#include <algorithm>
#include <utility>

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::ActionSequence {

DESCRIBE(ASParallel) {
  type.Field<&ASParallel::actions>("actions");
  type.Field<&ASParallel::finishCondition>("finishCondition");
}

void ASParallel::DoBegin() {
  startedActions_.clear();
  for (const auto& action : actions) {
    const bool isNew =
        std::find(startedActions_.begin(), startedActions_.end(), action) == startedActions_.end();
    if (action && isNew) startedActions_.push_back(action);
  }
  runningActions_ = startedActions_;
  isStarting_ = true;
  for (const auto& action : ActionList(startedActions_)) {
    if (!action || !IsRunning()) continue;
    action->OnActionFinishedExclusive = engine::Callback<>(this, [this, action] {
      std::erase(runningActions_, action);
      TryFinish();
    });
    action->Begin();
  }
  isStarting_ = false;
  TryFinish();
}

bool ASParallel::CanFinish() const {
  if (isStarting_ || IsFinished()) return false;
  switch (finishCondition) {
    case FinishCondition::All:
      return runningActions_.empty();
    case FinishCondition::Any:
      return runningActions_.size() < startedActions_.size();
    case FinishCondition::First:
      return !startedActions_.empty() && std::find(runningActions_.begin(), runningActions_.end(),
                                                   startedActions_.front()) == runningActions_.end();
  }
  return false;
}

void ASParallel::TryFinish() {
  if (CanFinish()) Finish();
}

void ASParallel::DoFinish() {
  startedActions_.clear();
  runningActions_.clear();
}

void ASParallel::DoStop() {
  for (const auto& action : std::exchange(startedActions_, {})) {
    if (action) action->OnActionFinishedExclusive = {};
  }
  for (const auto& action : std::exchange(runningActions_, {})) {
    if (action) action->Stop();
  }
}

}  // namespace ElbrinExtra::ActionSequence
