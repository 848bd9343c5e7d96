#include "progression/RVVipInvestorStep.h"

#include "engine/reflect/Describe.h"
#include "motion/actions/ActionSequence.h"
#include "utility/runtime/ObjectExtensions.h"

using ElbrinExtra::ActionSequence::ActionSequence;

DESCRIBE(RVVipInvestorStep) {
  type.Field<&RVVipInvestorStep::type>("type");
  type.Field<&RVVipInvestorStep::goIn>("goIn");
}

ActionSequence* RVVipInvestorStep::Sequence() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, sequence_, true);
}

bool RVVipInvestorStep::IsRunning() const { return Sequence() && Sequence()->IsRunning(); }

void RVVipInvestorStep::BeginOrContinue() {
  if (Sequence() && !IsRunning()) Sequence()->Begin();
}
void RVVipInvestorStep::Stop() {
  if (IsRunning()) Sequence()->Stop();
}
