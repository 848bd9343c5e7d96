#pragma once
#include <optional>
#include <string>

#include "ui/framework/DataBinder.h"

namespace Corvane {

/// Writes one of two texts into a member.
class SimpleBranch : public engine::Component {
  DESCRIBED(SimpleBranch, engine::Component)

 public:
  DataBinder::Member condition;  // a bool
  DataBinder::Member target;
  std::string text;         // while the condition holds
  std::string defaultText;  // otherwise

  void Bind();

  // Another text is written at once.
  const std::string& Text() const { return text; }
  void SetText(const std::string& value);
  /// What code has set comes before what the file says.
  const std::string& DefaultText() const { return defaultOverride_ ? *defaultOverride_ : defaultText; }
  void SetDefaultText(const std::string& value);

 private:
  std::optional<std::string> defaultOverride_;
  bool initialized_ = false;
};

}  // namespace Corvane
