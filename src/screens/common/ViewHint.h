#pragma once
#include <string_view>

namespace engine {
class Component;
}

/// Says something in the tooltip at the upper edge of a view, so many units below it.
void SayAt(const engine::Component& view, std::string_view key, float below = 0);
