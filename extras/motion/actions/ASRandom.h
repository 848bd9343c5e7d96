#pragma once
#include "motion/actions/ActionRow.h"

namespace ElbrinExtra::ActionSequence {

/// Runs one of its actions, picked at random. The pick for the next run is made ahead.
class ASRandom : public ActionSequencee {
  DESCRIBED(ASRandom, ActionSequencee)

 public:
  ActionList actions;
  bool rerollEverytime = true;
  bool rerollOnEnable = true;

  void Reroll();
  void OnEnable() override;

 protected:
  void DoBegin() override;
  void DoStop() override { row_.Stop(); }

 private:
  engine::Ref<ActionSequencee> targetAction_;
  ActionList runningAction_;  // it alone
  ActionRow row_{this, runningAction_, [this] { Finish(); }};
};

}  // namespace ElbrinExtra::ActionSequence
