#pragma once
#include <string_view>

#include "engine/canvas/TextLayout.h"

namespace engine {

class SpriteSet;

/// Reads `<color=#FF8800>` (or a name such as red), `<size=40>` or `<size=120%>`, `<b>`, `<i>`, `<link=id>`,
/// each with its end, and `<sprite=0>` or `<sprite=name>`. What is none of them stays as it is written.
StyledText ReadMarkup(std::string_view text, const TextStyle& style, const SpriteSet* sprites);

}  // namespace engine
