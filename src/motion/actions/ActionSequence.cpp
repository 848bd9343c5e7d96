/*
 * Plays a list of actions in rounds: Begin starts the row, the row reports its end to EndRound,
 * and with loop set the next round follows.
 */
#include "motion/actions/ActionSequence.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

namespace ElbrinExtra::ActionSequence {

DESCRIBE(ActionSequence) {
  type.Field<&ActionSequence::beginOnStart>("beginOnStart");
  type.Field<&ActionSequence::loop>("loop");
  type.Field<&ActionSequence::actions>("actions");
  type.Property<&ActionSequence::IsRunning>("IsRunning");
  type.Method<&ActionSequence::Begin>("Begin");
  type.Method<&ActionSequence::Stop>("Stop");
}

void ActionSequence::OnStart() {
  if (beginOnStart) Begin();
}

void ActionSequence::Begin() {
  const bool isEmpty = std::none_of(actions.begin(), actions.end(), [](const auto& a) { return bool(a); });
  if (isRunning_ || isEmpty) return;
  isRunning_ = true;
  Run();
}

void ActionSequence::Run() {
  isNextRoundDue_ = false;
  roundFrame_ = engine::Time().frame;
  row_.Begin();
}

void ActionSequence::EndRound() {
  // Cleared first, or Begin below would return at once.
  isRunning_ = false;
  if (!loop) return;
  // A round from frame 10 to 12 is followed at once. One that begins and ends in frame 10 waits
  // for OnFrame in frame 11, since restarting here would recurse without end.
  if (roundFrame_ != engine::Time().frame) return Begin();
  isRunning_ = isNextRoundDue_ = true;  // actions that take no time would never let go of this frame
}

void ActionSequence::OnFrame() {
  if (isNextRoundDue_ && roundFrame_ != engine::Time().frame) Run();
}

void ActionSequence::Stop() {
  isRunning_ = isNextRoundDue_ = false;
  row_.Stop();
}

}  // namespace ElbrinExtra::ActionSequence
