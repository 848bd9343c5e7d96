#pragma once
#include <cstdint>

namespace engine {

/// A source of random numbers: the same seed gives the same numbers on every machine.
class Random {
 public:
  explicit Random(std::uint64_t seed = 1) { Seed(seed); }
  void Seed(std::uint64_t seed);

  /// A whole number from `min` up to, but without, `max`. Equal or reversed limits give `min`.
  std::int32_t Range(std::int32_t min, std::int32_t max);
  /// The same with `max`.
  std::int32_t RangeIncluding(std::int32_t min, std::int32_t max);
  /// From 0 to 1, both included.
  float Value();
  float Range(float min, float max) { return min + (max - min) * Value(); }
  std::uint32_t Next();

  /// The source of the running game. Each run of the engine seeds it anew.
  static Random& Shared();

 private:
  std::uint64_t state_ = 0;
};

}  // namespace engine
