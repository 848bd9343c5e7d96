#pragma once
#include <cstdint>
#include <string>

namespace Corvane::Server {

/// How far a player has come.
struct ProgressData {
  std::int32_t prestige = 0, machines = 0, supervisors = 0, orders = 0;
  std::int32_t chests = 0, premiumChests = 0, bizChests = 0;
  double diamondSpent = 0;
  std::int32_t events = 0;
  float paymentSum = 0, playTime = 0;  // hours
  std::int32_t rvs = 0;                // videos watched for a reward
  std::string iaps;                    // "product(count)", separated by commas
};

}  // namespace Corvane::Server
