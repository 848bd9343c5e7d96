#pragma once
#include <functional>
#include <vector>

#include "motion/actions/ActionSequencee.h"

namespace ElbrinExtra::ActionSequence {

/// Actions as files list them. Some may be gone.
using ActionList = std::vector<engine::Ref<ActionSequencee>>;

/// Runs the actions of its owner one after another.
class ActionRow {
 public:
  ActionRow(engine::Object* owner, const ActionList& actions, std::function<void()> onDone)
      : owner_(owner), actions_(actions), onDone_(std::move(onDone)) {}

  void Begin() { RunFrom(0); }
  void Stop();
  ActionSequencee* Current() const { return current_.Get(); }

 private:
  void RunFrom(std::size_t index);

  engine::Object* owner_;
  const ActionList& actions_;
  std::function<void()> onDone_;
  engine::Ref<ActionSequencee> current_;
};

}  // namespace ElbrinExtra::ActionSequence
