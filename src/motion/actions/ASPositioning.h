#pragma once
#include "engine/scene/SceneObject.h"
#include "motion/actions/ActionSequencee.h"

namespace ElbrinExtra::ActionSequence {

/// Puts an object where another one is, and turns it as that is turned.
class ASPositioning : public ActionSequencee {
  DESCRIBED(ASPositioning, ActionSequencee)

 public:
  engine::Ref<engine::Transform> target;     // which goes
  engine::Ref<engine::Transform> reference;  // to there; without one, to the action itself
  float duration = 0;                        // in seconds

  engine::Transform& Reference() const { return reference ? *reference : Owner(); }

 protected:
  void DoBegin() override;
  void DoStop() override;
};

}  // namespace ElbrinExtra::ActionSequence
