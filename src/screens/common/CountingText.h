#pragma once
#include <optional>
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "model/values/SecuredDouble.h"

/// Shows a number on the text of its object. It counts to each new one, but shows the first one at once, and
/// so the one after a 0.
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
