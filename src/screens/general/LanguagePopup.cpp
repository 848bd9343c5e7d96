#include "screens/general/LanguagePopup.h"

#include "engine/reflect/Describe.h"
#include "ui/framework/Localizer.h"

namespace Corvane {

DESCRIBE(LanguagePopup) {}
DESCRIBE(LanguageButton) {
  type.Field<&LanguageButton::language>("language");
  type.Property<&LanguageButton::Language, &LanguageButton::SetLanguage>("Language");
  type.Property<&LanguageButton::LocaleResource>("LocaleResource");
  type.Property<&LanguageButton::Activated>("Activated");
  type.Method<&LanguageButton::Activate>("Activate");
}

void LanguageButton::SetLanguage(SystemLanguage newLanguage) {
  this->language = newLanguage;
  TriggerChanged("default");
}

Corvane::LocaleResource* LanguageButton::LocaleResource() const {
  const Localizer* localizer = Localizer::Instance();
  return localizer ? localizer->Find(language) : nullptr;
}

bool LanguageButton::Activated() const {
  const Localizer* localizer = Localizer::Instance();
  return localizer && localizer->Language() == language;
}

void LanguageButton::Activate() {
  if (Localizer* localizer = Localizer::Instance()) localizer->SetLanguage(language);
}

}  // namespace Corvane
