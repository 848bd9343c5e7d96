#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

#include "engine/object/Object.h"
#include "model/values/SecuredDouble.h"
#include "progression/RewardType.h"

class LegendarySupervisor;
class WorldGameEvent;
enum class BlueprintCollection : std::int32_t;

/// One rung on the ladder of a timed event: so much gold reaches it, and it pays one kind of reward.
class MilestoneConfig {
  DESCRIBED(MilestoneConfig)

 public:
  SecuredDouble cashRequire;
  RewardType rewardType = RewardType::Diamond;
  // Only the one of that kind counts.
  std::int32_t diamond = 0, reputation = 0, bizPoints = 0;
  std::int32_t freeChests = 0, premiumChests = 0, bizChests = 0;
  std::int32_t legendaryCards = 0;
  engine::Ref<LegendarySupervisor> legendarySup;  // whose cards they are
  BlueprintCollection blueprintCollection{};      // screens can show pieces; no event pays any yet
  std::int32_t blueprintPieceCount = 0;

  MilestoneConfig() = default;
  /// As the server describes it. Throws when something is missing, or is no sensible number.
  explicit MilestoneConfig(const nlohmann::json& data);

  /// By which the server has named him.
  const std::string& FetchedLegendaryKey() const { return fetchedLegendaryKey_; }
  SecuredDouble GetGenericAmount() const;
  /// Finds him by the first key that somebody has.
  void ProcessLegendary(const std::string& key, const std::string& fallback);
  /// The server has given it to this event.
  void SetToEvent(WorldGameEvent& /*event*/) {}

 private:
  const std::int32_t* Amount(RewardType type) const;

  std::string fetchedLegendaryKey_;
};
