#include "utility/core/CombinedCondition.h"

#include <algorithm>

namespace ElbrinExtra {

bool CombinedCondition::Value() const {
  const auto isYes = [](const Vote& vote) { return vote.isYes; };
  if (votes_.empty()) return defaultValue_;
  if (type == LogicOperatorType::AND) return std::all_of(votes_.begin(), votes_.end(), isYes);
  if (type == LogicOperatorType::OR) return std::any_of(votes_.begin(), votes_.end(), isYes);
  return defaultValue_;
}

CombinedCondition::Vote* CombinedCondition::Find(const Voter& voter) {
  const auto found = std::find_if(votes_.begin(), votes_.end(),
                                  [&voter](const Vote& vote) { return vote.voter == voter.GetLife(); });
  return found == votes_.end() ? nullptr : &*found;
}

bool CombinedCondition::Get(const Voter& voter) const {
  const Vote* vote = const_cast<CombinedCondition*>(this)->Find(voter);
  return vote && vote->isYes;
}

void CombinedCondition::Set(const Voter& voter, bool vote) {
  const bool before = Value();
  if (Vote* old = Find(voter)) {
    old->isYes = vote;
  } else {
    votes_.push_back({voter.GetLife(), vote});
  }
  TellIfChanged(before);
}

void CombinedCondition::SetAll(bool b) {
  const bool before = Value();
  for (Vote& vote : votes_) vote.isYes = b;
  TellIfChanged(before);
}

void CombinedCondition::TellIfChanged(bool before) {
  if (Value() != before) OnValueChanged();
}

}  // namespace ElbrinExtra
