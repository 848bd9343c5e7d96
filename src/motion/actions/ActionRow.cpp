/*
 * Chains actions by their finish callbacks: each that ends starts the next one present, and past
 * the last, or with none, onDone_ is called.
 */
#include "motion/actions/ActionRow.h"

#include <utility>

namespace ElbrinExtra::ActionSequence {

void ActionRow::RunFrom(std::size_t index) {
  while (index < actions_.size() && !actions_[index]) ++index;
  if (index >= actions_.size()) return onDone_();
  current_ = actions_[index];
  // Set before Begin, as an action may finish inside it.
  current_->OnActionFinishedExclusive = engine::Callback<>(owner_, [this, index] {
    if (const auto ended = std::exchange(current_, {})) ended->OnActionFinishedExclusive = {};
    RunFrom(index + 1);
  });
  current_->Begin();
}

void ActionRow::Stop() {
  const auto stopped = std::exchange(current_, {});
  if (!stopped) return;
  stopped->OnActionFinishedExclusive = {};
  stopped->Stop();
}

}  // namespace ElbrinExtra::ActionSequence
