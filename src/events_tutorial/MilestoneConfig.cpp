#include "events_tutorial/MilestoneConfig.h"

#include <nlohmann/json.hpp>

MilestoneConfig::MilestoneConfig(const nlohmann::json& data)
    : cashRequire(data.at("cash_required").get<double>()) {
  // What it pays is not given out yet, but a rung that doesn't say it is none.
  for (const char* key : {"reward_type", "reward_amount", "legendary_key"}) data.at(key);
}
