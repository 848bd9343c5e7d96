/*
 * Draws one non-null action at random into targetAction_, and on begin hands it to the row as the
 * only entry before drawing the next.
 */
#include "motion/actions/ASRandom.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "utility/core/RandomPicks.h"

namespace ElbrinExtra::ActionSequence {

DESCRIBE(ASRandom) {
  type.Field<&ASRandom::actions>("actions");
  type.Field<&ASRandom::rerollEverytime>("rerollEverytime");
  type.Field<&ASRandom::rerollOnEnable>("rerollOnEnable");
  type.Method<&ASRandom::Reroll>("Reroll");
}

void ASRandom::Reroll() {
  ActionList there = actions;
  std::erase(there, nullptr);
  targetAction_ = there.empty() ? nullptr : GetRandom(there);
}

void ASRandom::OnEnable() {
  ActionSequencee::OnEnable();
  if (rerollOnEnable) Reroll();
}

void ASRandom::DoBegin() {
  if (!targetAction_) Reroll();
  runningAction_ = {targetAction_};
  row_.Begin();
  // Comes after the copy into runningAction_, so the new pick waits for the next run.
  if (rerollEverytime) Reroll();
}

}  // namespace ElbrinExtra::ActionSequence
