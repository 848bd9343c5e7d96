#pragma once
#include "motion/actions/ActionRow.h"

namespace ElbrinExtra::ActionSequence {

/// Runs its actions side by side. Those that still run when it has finished go on.
class ASParallel : public ActionSequencee {
  DESCRIBED(ASParallel, ActionSequencee)

 public:
  /// Whose end is its own: that of all, of any, or of the first in the list.
  enum class FinishCondition : std::int32_t { All = 1, Any = 8, First = 64 };
  friend DESCRIBED_ENUM(FinishCondition, All, Any, First);

  ActionList actions;
  FinishCondition finishCondition = FinishCondition::All;

  void TryFinish();

 protected:
  void DoBegin() override;
  void DoFinish() override;
  void DoStop() override;

 private:
  bool CanFinish() const;

  ActionList startedActions_, runningActions_;
  bool isStarting_ = false;
};

}  // namespace ElbrinExtra::ActionSequence
