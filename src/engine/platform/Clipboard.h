#pragma once
#include <string>

namespace engine {

/// What was copied last, here or, while there is a window, anywhere else.
std::string ClipboardText();
void SetClipboardText(const std::string& text);

}  // namespace engine
