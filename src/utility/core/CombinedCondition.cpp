#include "utility/core/CombinedCondition.h"

#include <algorithm>

namespace ElbrinExtra {

bool CombinedCondition::Value() const {
  const auto isYes = [](const auto& entry) { return entry.second; };
  if (votes_.empty()) return defaultValue_;
  if (type == LogicOperatorType::AND) return std::all_of(votes_.begin(), votes_.end(), isYes);
  if (type == LogicOperatorType::OR) return std::any_of(votes_.begin(), votes_.end(), isYes);
  return defaultValue_;
}

bool CombinedCondition::Get(const Voter& voter) const {
  const bool* vote = votes_.Find(voter);
  return vote && *vote;
}

void CombinedCondition::Set(const Voter& voter, bool vote) {
  const bool before = Value();
  votes_[voter] = vote;
  TellIfChanged(before);
}

void CombinedCondition::SetAll(bool b) {
  const bool before = Value();
  for (auto& entry : votes_) entry.second = b;
  TellIfChanged(before);
}

void CombinedCondition::TellIfChanged(bool before) {
  if (Value() != before) OnValueChanged();
}

}  // namespace ElbrinExtra
