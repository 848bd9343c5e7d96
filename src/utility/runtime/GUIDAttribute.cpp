#include "utility/runtime/GUIDAttribute.h"

#include <random>

namespace ElbrinExtra {

// Not from the game's own source of random numbers: a game that is played twice with the same seed, on the
// same save, needs other identities the second time.
std::string GUIDAttribute::Generate() {
  static std::random_device random;
  std::string text = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
  for (char& letter : text) {
    const unsigned four = random() & 15;
    if (letter == 'x') letter = "0123456789abcdef"[four];
    if (letter == 'y') letter = "89ab"[four & 3];
  }
  return text;
}

}  // namespace ElbrinExtra
