#include "screens/developer/LanguageMenu.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "ui/framework/Localizer.h"

namespace Corvane {

DESCRIBE(LanguageMenu) {
  type.Method<&LanguageMenu::ShowInspectorMenu>("ShowInspectorMenu")
      .With<MasterTool::MethodAttribute>("", "", 0, true);
  type.Method<&LanguageMenu::Next>("Next").With<MasterTool::MethodAttribute>("", "Next", 1);
}

std::string LanguageMenu::ShowInspectorMenu() const {
  const Localizer* localizer = Localizer::Instance();
  return localizer ? engine::EnumName(localizer->Language()) : "";
}

void LanguageMenu::Next() {
  Localizer* localizer = Localizer::Instance();
  if (!localizer) return;
  const std::vector<SystemLanguage> languages = localizer->SupportedLanguages();
  const auto now = std::ranges::find(languages, localizer->Language());
  if (now != languages.end()) localizer->SetLanguage(now + 1 == languages.end() ? languages.front() : now[1]);
}

}  // namespace Corvane
