#include "ui/framework/LocalizableHelper.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"
#include "ui/framework/Localizable.h"

namespace Corvane {

DESCRIBE(LocalizableHelper) {
  type.Field<&LocalizableHelper::containsText>("containsText");
  type.Method<&LocalizableHelper::FindContainsText>("FindContainsText");
}
DESCRIBE(LocalizerHelper) {}

void LocalizableHelper::FindContainsText() const {
  const std::vector<std::string> words = engine::SplitAt(containsText, ",.;/ ");
  const auto hasAll = [&words](const Localizable::Target& target) {
    return std::all_of(words.begin(), words.end(), [&target](const std::string& word) {
      return engine::ContainsIgnoringCase(target.key, word);
    });
  };
  for (const Localizable* one : Owner().GetAllInChildren<Localizable>(true)) {
    if (std::any_of(one->targets.begin(), one->targets.end(), hasAll)) {
      engine::LogInfo(engine::Format("Found {0}", one->ToString()), one);
    }
  }
}

}  // namespace Corvane
