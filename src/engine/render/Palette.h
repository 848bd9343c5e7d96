#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/base/Color.h"
#include "engine/content/Asset.h"

namespace engine {

/// The few colours that everything in the game is made of, by name.
class Palette final : public Asset {
  DESCRIBED(Palette, engine::Asset)
 public:
  std::map<std::string, Color> colors;

  Palette();
  /// The one of the running game; there may be none.
  static const Palette* Current();
  /// `wood`, `wood*0.9` (darker), `#A1B2C3`. Throws for another name.
  static Color Find(std::string_view text);
};

}  // namespace engine
