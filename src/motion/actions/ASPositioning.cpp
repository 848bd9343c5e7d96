/*
 * Brings a target to the pose of a reference, at once or by two tweens that carry the action as
 * their id, which is how DoStop ends both.
 */
#include "motion/actions/ASPositioning.h"

#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"

using namespace engine;

namespace ElbrinExtra::ActionSequence {

DESCRIBE(ASPositioning) {
  type.Field<&ASPositioning::target>("target");
  type.Field<&ASPositioning::reference>("reference");
  type.Field<&ASPositioning::duration>("duration");
}

void ASPositioning::DoBegin() {
  if (!target) return Finish();
  const Transform& there = Reference();
  if (duration > 0) {
    const engine::Callback<> arrived(this, [this] { Finish(); });
    RotateTo(*target, there.Rotation(), duration).SetId(this);
    // Only the move reports arrival: both tweens last equally long, and one signal finishes the
    // action.
    MoveTo(*target, there.Position(), duration).SetId(this).OnComplete([arrived] { arrived(); });
  } else {
    target->SetPose(there.Position(), there.Rotation());
    Finish();
  }
}

void ASPositioning::DoStop() { Tweens::Stop(this); }

}  // namespace ElbrinExtra::ActionSequence
