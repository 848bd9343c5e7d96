#pragma once
#include <vector>

#include "ui/framework/BindingData.h"
#include "ui/framework/DataBinder.h"
#include "ui/framework/SystemLanguage.h"

namespace Corvane {

/// Gives a member another value in each language, and changes it with the language.
class LocalizableModifier : public engine::Component {
  DESCRIBED(LocalizableModifier, engine::Component)

 public:
  struct Modifier {
    DESCRIBED(Modifier)

    SystemLanguage language = SystemLanguage::English;
    BindingData value;
  };

  bool applyOnEnable = true;
  DataBinder::Member target;
  BindingData defaultValue;  // for languages without a value of their own
  std::vector<Modifier> modifiers;

  void Apply(SystemLanguage language);

  void OnEnable() override;
  void OnDisable() override;

 private:
  bool inited_ = false;
};

}  // namespace Corvane
