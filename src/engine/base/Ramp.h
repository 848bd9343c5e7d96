#pragma once
#include <vector>

#include "engine/base/Color.h"

namespace engine {

// Values in equal steps from 0 to 1, read in between. An empty list is 1, or white.
float RampAt(const std::vector<float>& values, float t);
Color RampAt(const std::vector<Color>& values, float t);

}  // namespace engine
