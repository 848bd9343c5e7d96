// uses: model/values
#include <cstdio>
#include <string>
#include <vector>

#include "benchmarks/Compare.h"
#include "engine/base/Random.h"
#include "model/values/SecuredDouble.h"

int main() {
  engine::Random random(7);
  std::vector<SecuredDouble> amounts;
  std::vector<double> scaled;  // the peer is spared the search for the unit
  std::vector<std::string> suffixes;
  for (int i = 0; i < 1000; ++i) {
    const double amount = std::pow(10.0, random.Range(0.0f, 24.0f));
    // Half of them are what designers write: 20, 350, 1250, 7500000.
    amounts.push_back(
        i % 2 == 0 ? amount
                   : std::stod(std::to_string(random.Range(1, 200) * 5) + "e" + std::to_string(i % 20)));
    const SecuredDouble::Unit& unit = SecuredDouble::FindUnit(amounts.back());
    scaled.push_back(amounts.back() / std::pow(10.0, unit.exponent));
    suffixes.push_back(unit.name);
  }
  Compare(
      "1000 big numbers as text", 2,
      [&] {
        for (const SecuredDouble amount : amounts) Keep(amount.ToString());
      },
      [&] {
        for (std::size_t i = 0; i < scaled.size(); ++i) {
          char digits[32];
          std::snprintf(digits, sizeof digits, "%.1f", scaled[i]);
          Keep(digits + suffixes[i]);
        }
      });
}
