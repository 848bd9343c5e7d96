#pragma once
#include <vector>

#include "engine/object/Event.h"
#include "utility/core/LogicOperatorType.h"

namespace ElbrinExtra {

/// One answer from the votes of many. A vote stays until its voter changes it, even beyond the voter's end.
class CombinedCondition {
 public:
  using Voter = engine::Ref<engine::Object>;

  LogicOperatorType type = LogicOperatorType::AND;
  engine::Event<> OnValueChanged;

  explicit CombinedCondition(bool def = false) : defaultValue_(def) {}

  /// The answer without votes, and with any operator but AND and OR.
  bool defaultValue() const { return defaultValue_; }
  bool Value() const;
  operator bool() const { return Value(); }  // NOLINT: read like a bool

  /// The vote of one; false when there is none.
  bool Get(const Voter& voter) const;
  void Set(const Voter& voter, bool vote);
  /// Changes every vote that there is.
  void SetAll(bool b);

 private:
  struct Vote {
    engine::Life voter;  // as references, all who have ended are equal
    bool isYes;
  };
  Vote* Find(const Voter& voter);
  void TellIfChanged(bool before);

  bool defaultValue_;
  std::vector<Vote> votes_;
};

}  // namespace ElbrinExtra
