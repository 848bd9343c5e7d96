#pragma once
#include <utility>
#include <vector>

#include "app/life/LifeCycle.h"
#include "engine/content/Asset.h"

/// How the chests of an event's world come to know its managers: a new one of the machines waits for some
/// chests, and each number of them has its own chances.
class ChestRewardGeneratingConfig : public engine::Asset,
                                    public Corvane::IDataPersistent,
                                    public Corvane::IRedata {
  DESCRIBED(ChestRewardGeneratingConfig, engine::Asset)

 public:
  /// So many managers of machines get cards before those of vehicles and storages do.
  static constexpr std::int32_t kAlone = 3;

  struct ProbsGroup {
    DESCRIBED(ProbsGroup)
    std::vector<float> probs;  // with others beside them, the first is the share of all others
    std::int32_t transitionNum = 0;
  };
  std::vector<float> othersProbs;  // how those others divide their share
  std::vector<ProbsGroup> probsGroups;

  std::int32_t LastSupervisorNum = 0;  // managers of machines who get cards
  std::int32_t TransitionCount = 0;    // chests since there is one more

  /// The chances for the manager of that index as the last one, and how many chests he has waited.
  std::pair<std::vector<float>, std::int32_t> GetPropsGroups(std::int32_t index,
                                                             std::int32_t numOthers) const;
  std::int32_t GetTransitionNum(std::int32_t index) const { return GroupFor(index).transitionNum; }
  /// A chest is filled, while so many managers of machines are there.
  void CountChest(std::int32_t available);

  std::string Key() const override { return "ChestRewardGeneratingConfig"; }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
  void BeforeRedata() override {}
  void RedataReset() override { LastSupervisorNum = TransitionCount = 0; }
  void AfterRedata() override {}

 private:
  const ProbsGroup& GroupFor(std::int32_t index) const;
};
