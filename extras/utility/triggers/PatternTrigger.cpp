#include "utility/triggers/PatternTrigger.h"

#include <charconv>
#include <sstream>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"

DESCRIBE(PatternTrigger) {
  type.Field<&PatternTrigger::pattern>("pattern");
  type.Field<&PatternTrigger::onTriggered>("onTriggered");
  type.Method<&PatternTrigger::Feed>("Feed");
}

namespace {

std::optional<std::vector<std::int32_t>> ReadPattern(const std::string& text) {
  std::vector<std::int32_t> numbers;
  std::istringstream pieces(text);
  for (std::string piece; std::getline(pieces, piece, ',');) {
    const std::size_t first = piece.find_first_not_of(" \t\n"), last = piece.find_last_not_of(" \t\n");
    if (first == std::string::npos) continue;
    const char* end = piece.data() + last + 1;
    const auto read = std::from_chars(piece.data() + first, end, numbers.emplace_back());
    if (read.ec != std::errc() || read.ptr != end) return std::nullopt;
  }
  return numbers;
}

}  // namespace

void PatternTrigger::OnEnable() {
  input_.clear();
  pattern_ = ReadPattern(pattern);
  if (!pattern_) engine::LogError("This is no pattern: " + pattern, this);
}

void PatternTrigger::Feed(std::int32_t v) {
  if (!pattern_) return;
  input_.push_back(v);
  if (input_.size() > pattern_->size()) input_.erase(input_.begin());
  if (input_ != *pattern_) return;
  onTriggered();
  input_.clear();
}
