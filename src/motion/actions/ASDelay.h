#pragma once
#include <glm/vec2.hpp>
#include <optional>

#include "motion/actions/ActionSequencee.h"

namespace ElbrinExtra::ActionSequence {

/// Waits. What is left when it is disabled is waited for afterwards.
class ASDelay : public ActionSequencee {
  DESCRIBED(ASDelay, ActionSequencee)

 public:
  // In seconds.
  bool rndTime = false;  // a random time within the range
  float time = 1;
  glm::vec2 timeRange{1, 2};
  bool realtime = false;

  float Duration() const;
  std::optional<float> RemainingTime() const { return remainingTime_; }

 protected:
  void TryPause() override { countdown_.Stop(); }
  void TryResume() override;
  void DoBegin() override;
  void DoStop() override;

 private:
  engine::Routine Countdown();
  void End();

  std::optional<float> remainingTime_;
  engine::RoutineHandle countdown_;
};

}  // namespace ElbrinExtra::ActionSequence
