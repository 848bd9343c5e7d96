#pragma once
#include <span>

namespace ElbrinExtra {

/// Prime sizes for hash tables.
struct PrimeHelper {
  /// Those that are used up to seven millions, in rising order.
  static const std::span<const int> Primes;

  static bool IsPrime(int candidate);
  /// The smallest suitable prime from `min` on.
  static int GetPrime(int min);
  /// The size that follows `oldSize`: a prime of at least twice as much.
  static int ExpandPrime(int oldSize);
};

}  // namespace ElbrinExtra
