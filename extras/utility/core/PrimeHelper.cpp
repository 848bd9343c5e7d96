#include "utility/core/PrimeHelper.h"

#include <algorithm>
#include <cstdint>
#include <limits>
#include <stdexcept>

#include "engine/base/Numbers.h"

namespace ElbrinExtra {
namespace {

constexpr int kPrimes[] = {3,       7,       11,      17,      23,      29,      37,      47,      59,
                           71,      89,      107,     131,     163,     197,     239,     293,     353,
                           431,     521,     631,     761,     919,     1103,    1327,    1597,    1931,
                           2333,    2801,    3371,    4049,    4861,    5839,    7013,    8419,    10103,
                           12143,   14591,   17519,   21023,   25229,   30293,   36353,   43627,   52361,
                           62851,   75431,   90523,   108631,  130363,  156437,  187751,  225307,  270371,
                           324449,  389357,  467237,  560689,  672827,  807403,  968897,  1162687, 1395263,
                           1674319, 2009191, 2411033, 2893249, 3471899, 4166287, 4999559, 5999471, 7199369};
constexpr int kLargest = 2146435069;

}  // namespace

constinit const std::span<const int> PrimeHelper::Primes = kPrimes;

bool PrimeHelper::IsPrime(int candidate) {
  if (candidate % 2 == 0) return candidate == 2;
  for (std::int64_t i = 3; i * i <= candidate; i += 2) {
    if (candidate % i == 0) return false;
  }
  return true;
}

int PrimeHelper::GetPrime(int min) {
  if (min < 0) throw std::invalid_argument("min < 0");
  const int* found = std::ranges::lower_bound(kPrimes, min);
  if (found != std::end(kPrimes)) return *found;
  for (std::int64_t n = min | 1; n < std::numeric_limits<int>::max(); n += 2) {
    if ((n - 1) % 101 != 0 && IsPrime(static_cast<int>(n))) return static_cast<int>(n);
  }
  return min;
}

int PrimeHelper::ExpandPrime(int oldSize) {
  if (oldSize < kLargest && std::int64_t{2} * oldSize > kLargest) return kLargest;
  return GetPrime(engine::WrapMultiply(oldSize, 2));
}

}  // namespace ElbrinExtra
