#include "model/idle/UpgradeUtils.h"

#include <algorithm>
#include <limits>

namespace Corvane::Idle::UpgradeUtils {
namespace {

using BulkCost = SecuredDouble (*)(SecuredDouble, SecuredDouble, int, int, double);

/// The closed forms lose or gain a level to rounding where the money fits exactly.
std::int64_t Corrected(double levels, BulkCost cost, SecuredDouble a, SecuredDouble b, int currentLevel,
                       SecuredDouble money, double discount) {
  const std::int64_t count = engine::ToLong(std::floor(levels));
  if (count < 0 || count >= std::numeric_limits<int>::max() - 1) return count;
  const int whole = static_cast<int>(count);
  if (cost(a, b, currentLevel, whole + 1, discount) <= money) return count + 1;
  if (whole > 0 && cost(a, b, currentLevel, whole, discount) > money) return count - 1;
  return count;
}

std::pair<int, SecuredDouble> Upgrades(std::int64_t affordable, BulkCost cost, SecuredDouble a,
                                       SecuredDouble b, int currentLevel, SecuredDouble money, int maxLvls,
                                       double discount) {
  const SecuredDouble all = cost(a, b, currentLevel, maxLvls, discount);
  if (all <= money) return {maxLvls, all};
  const int count = static_cast<int>(std::clamp<std::int64_t>(affordable, 0, maxLvls));
  return {count, count > 0 ? cost(a, b, currentLevel, count, discount) : all};
}

}  // namespace

SecuredDouble GetBulkCost_Linear(SecuredDouble a, SecuredDouble b, int currentLevel, int levelCount,
                                 double discount) {
  const double count = levelCount;
  return (a * count + b * (count + 2.0 * currentLevel - 1) * count / 2) * discount;
}

std::int64_t GetMaxUpgrades_Linear(SecuredDouble a, SecuredDouble b, int currentLevel, SecuredDouble money,
                                   double discount) {
  const double h = b / 2, start = a + b * (2.0 * currentLevel - 1) / 2;
  const double levels = (std::sqrt(start * start + 4 * h * money / discount) - start) / (2 * h);
  return Corrected(levels, GetBulkCost_Linear, a, b, currentLevel, money, discount);
}

std::pair<int, SecuredDouble> GetUpgrades_Linear(SecuredDouble a, SecuredDouble b, int currentLevel,
                                                 SecuredDouble money, int maxLvls, double discount) {
  return Upgrades(GetMaxUpgrades_Linear(a, b, currentLevel, money, discount), GetBulkCost_Linear, a, b,
                  currentLevel, money, maxLvls, discount);
}

SecuredDouble GetBulkCost(SecuredDouble a, SecuredDouble b, int currentLevel, int levelCount,
                          double discount) {
  return a * b.Pow(currentLevel) * (b.Pow(levelCount) - 1) / (b - 1) * discount;
}

std::int64_t GetMaxUpgrades(SecuredDouble a, SecuredDouble b, int currentLevel, SecuredDouble money,
                            double discount) {
  const double levels =
      std::log10(money * (b - 1) / (a * b.Pow(currentLevel) * discount) + 1) / std::log10(b);
  return Corrected(levels, GetBulkCost, a, b, currentLevel, money, discount);
}

std::pair<int, SecuredDouble> GetUpgrades(SecuredDouble a, SecuredDouble b, int currentLevel,
                                          SecuredDouble money, int maxLvls, double discount) {
  return Upgrades(GetMaxUpgrades(a, b, currentLevel, money, discount), GetBulkCost, a, b, currentLevel, money,
                  maxLvls, discount);
}

}  // namespace Corvane::Idle::UpgradeUtils
