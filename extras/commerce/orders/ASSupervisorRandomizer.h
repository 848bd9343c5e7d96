#pragma once
#include <vector>

#include "motion/actions/ActionSequencee.h"

/// Draws another one of its values each time. Of a single one it takes that.
class ASSupervisorRandomizer : public ElbrinExtra::ActionSequence::ActionSequencee {
  DESCRIBED(ASSupervisorRandomizer, ElbrinExtra::ActionSequence::ActionSequencee)

 public:
  std::vector<float> randomValues;

  /// 0 without any.
  float RandomValue() const { return randomValues.empty() ? 0 : randomValues[randomIndex_]; }

 protected:
  void DoBegin() override;

 private:
  std::size_t randomIndex_ = 0;
};
