/*
 * Sets one member to the value listed for the current language, or to a default. Enabling hooks
 * Apply to the Localizer's Changed event, disabling unhooks it, and without a Localizer nothing
 * happens.
 */
#include "ui/framework/LocalizableModifier.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "ui/framework/Localizer.h"

namespace Corvane {

DESCRIBE(LocalizableModifier::Modifier) {
  type.Field<&Modifier::language>("language");
  type.Field<&Modifier::value>("value");
}
DESCRIBE(LocalizableModifier) {
  type.Field<&LocalizableModifier::applyOnEnable>("applyOnEnable");
  type.Field<&LocalizableModifier::target>("target");
  type.Field<&LocalizableModifier::defaultValue>("defaultValue");
  type.Field<&LocalizableModifier::modifiers>("modifiers");
}

void LocalizableModifier::OnEnable() {
  Localizer* localizer = Localizer::Instance();
  if (!localizer) return;
  localizer->Changed.Set<&LocalizableModifier::Apply>(this);
  if (applyOnEnable) Apply(localizer->Language());
}

void LocalizableModifier::OnDisable() {
  if (Localizer* localizer = Localizer::Instance()) {
    localizer->Changed.Remove<&LocalizableModifier::Apply>(this);
  }
}

void LocalizableModifier::Apply(SystemLanguage language) {
  // The target is set up by the first Apply, whoever calls it, and not again after that.
  if (!std::exchange(inited_, true)) target.Setup(this);
  const auto own = std::find_if(modifiers.begin(), modifiers.end(),
                                [language](const Modifier& one) { return one.language == language; });
  // A listed value counts only if it holds something: a French modifier with an empty text gets
  // defaultValue, just like a language that is not listed.
  const bool hasValue = own != modifiers.end() && !own->value.Value().IsNothing() &&
                        !(own->value.kind == BindingData::Kind::Text && own->value.text.empty());
  target.SetValue((hasValue ? own->value : defaultValue).Value());
}

}  // namespace Corvane
