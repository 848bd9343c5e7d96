#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

/// Is fed one number after another, such as those of the corners that are tapped, and tells when the last
/// ones are its pattern.
class PatternTrigger : public engine::Component {
  DESCRIBED(PatternTrigger, engine::Component)

 public:
  std::string pattern = "0, 1, 2, 3, 0, 1, 2, 3, 0, 1";  // read when it is enabled
  engine::WiredEvent<> onTriggered;

  /// None for a text that cannot be read: then it never tells.
  const std::optional<std::vector<std::int32_t>>& Pattern() const { return pattern_; }
  void Feed(std::int32_t v);
  void OnEnable() override;

 private:
  std::optional<std::vector<std::int32_t>> pattern_;
  std::vector<std::int32_t> input_;
};
