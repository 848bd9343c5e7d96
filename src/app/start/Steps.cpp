#include "app/start/Steps.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr double kLongestFrame = 0.25;  // of the game
constexpr double kLongestPicture = 2;   // what a sleeping machine misses does not happen at once
}  // namespace

Steps::Steps(double passed) {
  if (passed > kLongestPicture) passed = kLongestFrame;
  count = std::max(1, static_cast<int>(std::ceil(passed / kLongestFrame)));
  seconds = static_cast<float>(passed / count);
}
