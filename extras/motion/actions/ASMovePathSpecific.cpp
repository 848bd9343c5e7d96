#include "motion/actions/ASMovePathSpecific.h"

#include "engine/reflect/Describe.h"
#include "motion/paths/ProcessedLinearPath.h"
#include "motion/paths/SimplePath.h"

namespace ElbrinExtra::ActionSequence {

DESCRIBE(ASMovePathSpecific) {
  type.Field<&ASMovePathSpecific::mover>("mover");
  type.Field<&ASMovePathSpecific::targetDistanceRatio>("targetDistanceRatio");
}

void ASMovePathSpecific::Send(Mover& sent) {
  Approach(sent, [this](Mover& arrived, float from) { MoveOn(arrived, from); });
}

void ASMovePathSpecific::MoveOn(Mover& arrived, float from) {
  const float length = path->ProcessedPath()->length();
  const float to = length * targetDistanceRatio;
  const auto params = LastMove();
  params->flip = from > to;
  params->pathLimitFrom = params->flip ? length - from : from;
  params->pathLimitTo = params->flip ? length - to : to;
  arrived.Stop();
  arrived.MoveAlong(*path, params);
}

}  // namespace ElbrinExtra::ActionSequence
