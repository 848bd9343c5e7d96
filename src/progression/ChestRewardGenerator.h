#pragma once
#include <memory>
#include <vector>

#include "model/values/SecuredDouble.h"

class AChestReward;
class Chest;
class ChestRewardGeneratingConfig;
class Supervisor;

using ChestRewardList = std::vector<std::shared_ptr<AChestReward>>;

/// Draws what lies in a chest: cards, and money in the places that these leave free.
class ChestRewardGenerator {
 public:
  explicit ChestRewardGenerator(const Chest& chest) : chest_(chest) {}
  virtual ~ChestRewardGenerator() = default;

  ChestRewardList Generate();

  // Each fills the list anew, and says how many cards it holds.
  int RandomizeCardsNormally(ChestRewardList& rewards) const;
  /// Those come first whom the player does not have yet.
  virtual int RandomizeCardsWithPriority(ChestRewardList& rewards);

 protected:
  using Supervisors = std::vector<Supervisor*>;
  using MakeCard = std::function<std::shared_ptr<AChestReward>(SecuredDouble value)>;
  int DrawCards(ChestRewardList& rewards, const MakeCard& make) const;
  Supervisors RewardableSupervisors() const;

  const Chest& chest_;  // which owns it
};

/// In the worlds of events the managers of machines get their cards one after the other, by chances that the
/// world's file gives.
class EventChestRewardGenerator : public ChestRewardGenerator {
 public:
  EventChestRewardGenerator(const Chest& chest, ChestRewardGeneratingConfig* config);
  ~EventChestRewardGenerator() override;
  int RandomizeCardsWithPriority(ChestRewardList& rewards) override;

 private:
  ChestRewardGeneratingConfig* config_;  // an asset, or null
};
