/*
 * Forwards begin and stop to a row over the action list, and gives that row a callback which
 * finishes this action.
 */
#pragma once
#include "motion/actions/ActionRow.h"

namespace ElbrinExtra::ActionSequence {

/// Runs its actions one after another.
class ASSequential : public ActionSequencee {
  DESCRIBED(ASSequential, ActionSequencee)

 public:
  ActionList actions;

 protected:
  void DoBegin() override { row_.Begin(); }
  void DoStop() override { row_.Stop(); }

 private:
  ActionRow row_{this, actions, [this] { Finish(); }};
};

}  // namespace ElbrinExtra::ActionSequence
