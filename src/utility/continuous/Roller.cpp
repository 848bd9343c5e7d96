#include "utility/continuous/Roller.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

namespace ElbrinExtra::MonoAnim {

DESCRIBE(Roller) {
  type.Field<&Roller::angle>("angle");
  type.Field<&Roller::singleDuration>("singleDuration");
  type.Field<&Roller::interval>("interval");
  type.Field<&Roller::loopCount>("loopCount");
  type.Field<&Roller::ease>("ease");
}

void Roller::Begin() {
  cachedEul_ = Trans().LocalEuler();
  Tweens::Stop(TweenID());
  if (!Enabled()) return;
  Sequence()
      .Append(RotateLocalBy(Trans(), angle, singleDuration).SetEase(ease))
      .AppendPause(interval)
      .SetLoops(loopCount, LoopType::Incremental)
      .SetPhase(TweenPhase::Frame, realtime)
      .SetId(TweenID())
      .Link(Owner());
}

void Roller::Revert() {
  Tweens::Stop(TweenID());
  Trans().SetLocalEuler(cachedEul_);
}

}  // namespace ElbrinExtra::MonoAnim
