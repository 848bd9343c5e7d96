#pragma once
#include "motion/actions/ActionRow.h"

namespace ElbrinExtra::ActionSequence {

/// A script: it runs its actions in order, by default from its start on and again and again. An action that
/// rests holds it up. Not to be taken for ActionSequencee, with one more e, which is a single action.
class ActionSequence : public engine::Component {
  DESCRIBED(ActionSequence, engine::Component)

 public:
  bool beginOnStart = true;
  bool loop = true;
  ActionList actions;

  void Begin();
  void Stop();
  // Actions rest by themselves while their components are disabled.
  void Pause() {}
  void Resume() {}
  bool IsRunning() const { return isRunning_; }
  ActionSequencee* CurrentAction() const { return row_.Current(); }

  void OnStart() override;
  void OnFrame() override;

 private:
  void Run();
  void EndRound();

  ActionRow row_{this, actions, [this] { EndRound(); }};
  bool isRunning_ = false;
  bool isNextRoundDue_ = false;
  std::uint32_t roundFrame_ = 0;  // in which the round began
};

}  // namespace ElbrinExtra::ActionSequence
