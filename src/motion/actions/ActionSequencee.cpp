/*
 * Carries one action from Begin to either Finish or Stop, with a virtual hook and an event for
 * each change.
 */
#include "motion/actions/ActionSequencee.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::ActionSequence {

DESCRIBE(ActionSequencee::UEvents) {
  type.Field<&UEvents::beforeBegin>("beforeBegin");
  type.Field<&UEvents::onBegin>("onBegin");
  type.Field<&UEvents::onFinish>("onFinish");
  type.Field<&UEvents::onStop>("onStop");
}

DESCRIBE(ActionSequencee) {
  type.Field<&ActionSequencee::events>("events");
  type.Property<&ActionSequencee::IsRunning>("IsRunning");
  type.Property<&ActionSequencee::IsFinished>("IsFinished");
  type.Property<&ActionSequencee::IsStopped>("IsStopped");
  type.Method<&ActionSequencee::Begin>("Begin");
  type.Method<&ActionSequencee::Stop>("Stop");
}

void ActionSequencee::Begin() {
  if (isRunning_) return;
  isRunning_ = true;
  isFinished_ = isStopped_ = false;
  InvokeBeforeBegin();
  if (!isRunning_) return;  // somebody has stopped it there
  DoBegin();
  // An action that finishes inside DoBegin has sent onFinish before this onBegin, so listeners
  // can't count on that order.
  InvokeBegin();
  PostBegin();
}

void ActionSequencee::Finish() {
  if (!isRunning_) return;
  // Changed before the hook and the event, so a Finish or Stop called from them returns without a
  // second end.
  isRunning_ = false;
  isFinished_ = true;
  DoFinish();
  InvokeFinish();
}

void ActionSequencee::Stop() {
  if (!isRunning_) return;
  isRunning_ = false;
  isStopped_ = true;
  DoStop();
  InvokeStop();
}

void ActionSequencee::InvokeFinish() {
  events.onFinish();
  OnActionFinishedExclusive();
}

}  // namespace ElbrinExtra::ActionSequence
