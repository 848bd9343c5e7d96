#pragma once
#include <optional>
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "model/values/SecuredDouble.h"

/// Shows a number on the text of its object, and counts to each new one. The first one, and one that follows
/// a 0, shows at once.
class CountingText : public engine::Component {
  DESCRIBED(CountingText, engine::Component)

 public:
  std::string format = "{0:0.#}";
  float duration = 0.4f;

  SecuredDouble Number() const { return number_.value_or(0); }
  void SetNumber(SecuredDouble number);

  void OnDisable() override;

 private:
  void Show(double number);

  std::optional<SecuredDouble> number_;
  double shown_ = 0;
};
