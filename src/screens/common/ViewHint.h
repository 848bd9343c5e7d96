#pragma once
#include <string>
#include <string_view>

namespace engine {
class Component;
}

// Both show the tooltip at the upper edge of a view, so many units below it.

/// A localized text.
void SayAt(const engine::Component& view, std::string_view key, float below = 0);
/// Some other text.
void ShowAt(const engine::Component& view, const std::string& text, float below = 0);
