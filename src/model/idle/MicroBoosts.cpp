/*
 * Turns the level of an upgradable into a product of multipliers. Setup sorts the boosts and
 * numbers their generations, and must come before UpdateLevel, which works on the sorted list
 * alone. UpdateLevel then hands each boost that is newly reached to Activate, which adds its
 * parameter to Total. Prestige takes the factors out again and replays the start level in silence.
 */
#include "model/idle/MicroBoosts.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "model/idle/Parameters.h"

namespace Corvane::Idle {

DESCRIBE(MicroBoost) {
  type.Field<&MicroBoost::level>("level");
  type.Field<&MicroBoost::type>("type");
  type.Field<&MicroBoost::multiplier>("multiplier");
  type.Field<&MicroBoost::evolved>("evolved");
}

DESCRIBE(MicroBoosts) {
  type.Field<&MicroBoosts::boosts>("boosts");
  type.Property<&MicroBoosts::Total, &MicroBoosts::SetTotal>("Total").With<InjectParameter>("MicroBoosts");
}

void MicroBoost::Setup() {
  parameter_->SetName(engine::Format("{0} x{1}", engine::EnumName(type), multiplier));
  parameter_->SetValue(multiplier);
}

AbstractEvaluator& MicroBoosts::Total() const { return total_ ? *total_ : *ownTotal_; }

// A node that isn't an evaluator counts as none, and Total falls back to the own product. Factors
// already added are not moved across, so the node has to be set before boosts are activated.
void MicroBoosts::SetTotal(IParameter* total) { total_ = dynamic_cast<AbstractEvaluator*>(total); }

// Equals the highest index that Setup hands out, but reads `boosts` and so works before Setup too.
int MicroBoosts::MaxEvolvedIndex() const {
  return static_cast<int>(
      std::count_if(boosts.begin(), boosts.end(), [](const auto& boost) { return boost->evolved; }));
}

std::vector<MicroBoost*> MicroBoosts::ActiveBoosts() const {
  std::vector<MicroBoost*> active;
  std::copy_if(sorted_.begin(), sorted_.end(), std::back_inserter(active),
               [](const MicroBoost* boost) { return boost->Activated(); });
  return active;
}

// Among boosts of equal level this finds the one listed first in `boosts`, the same one that
// UpdateLevel activates.
MicroBoost* MicroBoosts::GetBoost(int level) const {
  const auto at = std::find_if(sorted_.begin(), sorted_.end(),
                               [level](const MicroBoost* boost) { return boost->level == level; });
  return at == sorted_.end() ? nullptr : *at;
}

void MicroBoosts::Setup() {
  // Empties the node entirely, also of inputs that came from elsewhere; Prestige removes just the
  // boosts' own.
  Total().RemoveAll();
  next_ = last_ = nullptr;
  evolvedIndex_ = 0;
  currentLevel_ = -1;
  sorted_.clear();
  for (const auto& boost : boosts) sorted_.push_back(boost.get());
  std::stable_sort(sorted_.begin(), sorted_.end(),
                   [](const MicroBoost* a, const MicroBoost* b) { return a->level < b->level; });
  int generations = 0;
  for (MicroBoost* boost : sorted_) {
    boost->Setup();
    boost->activated_ = false;
    // A running count: with boosts at 10, 25, 50 and 100, of which 25 and 100 evolve, the indices
    // are 0, 1, 1 and 2.
    boost->evolvedIndex_ = generations += boost->evolved;
  }
}

void MicroBoosts::UpdateLevel(int level, bool silent) {
  const auto above = std::find_if(sorted_.begin(), sorted_.end(),
                                  [level](const MicroBoost* boost) { return boost->level > level; });
  next_ = above == sorted_.end() ? nullptr : *above;
  // The check against the beginning also covers an empty list, where stepping back would leave the
  // vector.
  last_ = above == sorted_.begin() ? nullptr : above[-1];
  const int from = std::exchange(currentLevel_, level);
  const std::vector<MicroBoost*> sorted = sorted_;  // a listener may set things up anew
  for (std::size_t i = 0; i < sorted.size(); ++i) {
    MicroBoost& boost = *sorted[i];
    const bool isFirstOfLevel = i == 0 || sorted[i - 1]->level != boost.level;
    // With boosts at 10, 25 and 50, going from 5 to 30 activates 10 and 25. A lower level than
    // before matches nothing, and what is active stays active. The old level is included, so
    // Activated() has to keep a boost from being added twice.
    if (boost.level >= from && boost.level <= level && isFirstOfLevel && !boost.Activated())
      Activate(boost, silent);
  }
}

void MicroBoosts::Activate(MicroBoost& boost, bool silent) {
  boost.activated_ = true;
  // Set before the event, so that listeners already see the new generation. Ascending order
  // matters, as the last boost activated decides.
  evolvedIndex_ = boost.evolvedIndex_;
  Total().Add(boost.parameter_.get());
  if (!silent) BoostActivated(boost);
}

void MicroBoosts::Prestige(int startLevel) {
  for (const auto& boost : boosts) {
    Total().Remove(boost->parameter_.get());
    boost->activated_ = false;
  }
  evolvedIndex_ = 0;
  // Without this, a fall from 60 to 1 would leave no level in the range, and a boost at level 1
  // would stay off.
  currentLevel_ = -1;
  UpdateLevel(startLevel, true);
}

}  // namespace Corvane::Idle
