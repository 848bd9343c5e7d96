#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane {

/// Finds the components that show a text, for those who write screens.
class LocalizableHelper : public engine::Component {
  DESCRIBED(LocalizableHelper, engine::Component)

 public:
  std::string containsText;  // words of a key, between spaces or any of , . ; /

  /// Logs each Localizable from its object down, also inactive ones, that has a key with all the words.
  void FindContainsText() const;
};

/// Marks the object that such a search begins at. It does nothing by itself.
class LocalizerHelper : public engine::Component {
  DESCRIBED(LocalizerHelper, engine::Component)
};

}  // namespace Corvane
