#pragma once
#include <string>
#include <vector>

namespace engine {
class SceneObject;
}

/// Holds what is shown under an object against the rules of the interface, as the screen is now: texts are
/// whole, large enough and translated, nothing overlaps or lies under a notch, what can be touched is large
/// enough, every picture is there. Returns what breaks them.
std::vector<std::string> MistakesOf(engine::SceneObject& shown);
