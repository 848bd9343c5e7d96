/*
 * Draws numbers from one 64-bit state, which Next moves on; the other draws are built on Next, so
 * their order decides what each one gets.
 */
#include "engine/base/Random.h"

#include <bit>

namespace engine {

void Random::Seed(std::uint64_t seed) {
  state_ = seed;
  // Next mixes the state it finds, so this step keeps the bare seed out of the first draw.
  Next();
}

// PCG-XSH-RR: a 64-bit state, 32 good bits each time.
std::uint32_t Random::Next() {
  const std::uint64_t old = state_;
  state_ = old * 6364136223846793005ull + 1442695040888963407ull;
  const auto mixed = static_cast<std::uint32_t>(((old >> 18) ^ old) >> 27);
  return std::rotr(mixed, static_cast<int>(old >> 59));
}

std::int32_t Random::Range(std::int32_t min, std::int32_t max) {
  return max <= min ? min : RangeIncluding(min, max - 1);
}

std::int32_t Random::RangeIncluding(std::int32_t min, std::int32_t max) {
  if (max < min) return min;
  // In 64 bits, as the full range has 2^32 values. For 1 to 6 a draw of 2^31 gives step 3, thus 4.
  const std::uint64_t span = static_cast<std::uint64_t>(static_cast<std::int64_t>(max) - min) + 1;
  const std::uint64_t step = (static_cast<std::uint64_t>(Next()) * span) >> 32;
  return static_cast<std::int32_t>(min + static_cast<std::int64_t>(step));
}

// 24 bits fit a float exactly, and the largest divides to exactly 1.
float Random::Value() { return static_cast<float>(Next() >> 8) / 16777215.0f; }

Random& Random::Shared() {
  static Random random;
  return random;
}

}  // namespace engine
