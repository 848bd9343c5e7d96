#pragma once
#include <cstdint>
#include <utility>

#include "model/values/SecuredDouble.h"

/// What several levels cost together, and how many of them a sum of money buys. Prices are a + b * n in the
/// linear forms and a * b ^ n in the others; `discount` is a factor on the whole.
namespace Corvane::Idle::UpgradeUtils {

SecuredDouble GetBulkCost_Linear(SecuredDouble a, SecuredDouble b, int currentLevel, int levelCount,
                                 double discount);
std::int64_t GetMaxUpgrades_Linear(SecuredDouble a, SecuredDouble b, int currentLevel, SecuredDouble money,
                                   double discount);
/// How many levels, and what they cost; the cost of `maxLvls` when the money is too little for one.
std::pair<int, SecuredDouble> GetUpgrades_Linear(SecuredDouble a, SecuredDouble b, int currentLevel,
                                                 SecuredDouble money, int maxLvls, double discount);

SecuredDouble GetBulkCost(SecuredDouble a, SecuredDouble b, int currentLevel, int levelCount,
                          double discount);
std::int64_t GetMaxUpgrades(SecuredDouble a, SecuredDouble b, int currentLevel, SecuredDouble money,
                            double discount);
std::pair<int, SecuredDouble> GetUpgrades(SecuredDouble a, SecuredDouble b, int currentLevel,
                                          SecuredDouble money, int maxLvls, double discount);

}  // namespace Corvane::Idle::UpgradeUtils
