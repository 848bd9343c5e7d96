#pragma once
#include <string>

#include "engine/animation/Animator.h"
#include "motion/actions/ActionSequencee.h"

namespace ElbrinExtra::ActionSequence {

/// Plays a state of an animator. It has finished when that has played out once, or was left before: an
/// animator that was hidden begins anew unless it keeps its state.
class ASAnimationCrossfade : public ActionSequencee {
  DESCRIBED(ASAnimationCrossfade, ActionSequencee)

 public:
  engine::Ref<engine::Animator> animator;
  float crossfadeDuration = 0.2f;  // in seconds
  std::int32_t layer = 0;
  std::string stateName;

 protected:
  void TryPause() override { wait_.Stop(); }
  void TryResume() override;
  void DoBegin() override;
  void DoStop() override { wait_.Stop(); }

 private:
  bool IsPlaying() const;
  engine::Routine Wait();

  engine::RoutineHandle wait_;
};

}  // namespace ElbrinExtra::ActionSequence
