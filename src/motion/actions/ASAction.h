#pragma once
#include "motion/actions/ActionSequencee.h"

namespace ElbrinExtra::ActionSequence {

/// Takes no time: it is there for what is wired to its events.
class ASAction : public ActionSequencee {
  DESCRIBED(ASAction, ActionSequencee)

 protected:
  void DoBegin() override {}
  void PostBegin() override { Finish(); }
};

}  // namespace ElbrinExtra::ActionSequence
