#pragma once
#include <functional>
#include <limits>
#include <utility>
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"

class MachineData;
namespace Corvane::Idle {
class AUpgradedManager;
class Upgradable;
class World;
}  // namespace Corvane::Idle

/// Watches the wood on its way from the forests to the customers. It knows who is too slow, and which of all
/// levels that can be bought in the yard pays back soonest.
class WoodFlow : public WorldSub {
  DESCRIBED(WoodFlow, engine::Component)

 public:
  using Upgradable = Corvane::Idle::Upgradable;
  using Fullness = std::function<double()>;  // of some piles, from 0 to 1

  /// People, vehicles or a machine, who work from some piles to others.
  struct Stage {
    const Corvane::Idle::AUpgradedManager* worker;
    std::vector<Upgradable*> upgradables;  // what makes them quicker
    Fullness before;                       // what they could do at once; none for people
    double hasToDo = 0;                    // how full that was lately
    double earning = 0;                    // gold in a second that grows with their pace
    double room = 1;                       // how many times as quick they can be until it hangs on others
    double peers = 1;                      // prices of all who have to become quicker together, in its own
    double runs = 1;                       // part of its time that a machine has wood
    bool isAwaited = false;                // others wait for them
  };
  /// Those in the forests first, beginning with the planters.
  const std::vector<Stage>& Stages() const { return stages_; }

  /// Gold in a second that woodcutters and machines of a world earn, with the wood that they will get.
  /// FactoryParameters tell what the machines could earn.
  static double Income(const Corvane::Idle::World& world) { return IncomeWith(world, 0); }
  /// Trees in a second, as far as these are planted.
  static double FelledTrees(const Corvane::Idle::World& world);
  static double IncomeOfFelling(const Corvane::Idle::World& world);
  /// Gold that so many more logs bring; none while the machines have enough.
  static double WorthOfLogs(const Corvane::Idle::World& world, double count);

  // In the yard that shows:
  static bool IsAnybodyAwaited() { return FirstAwaited(); }
  /// Null when nobody is.
  static const Corvane::Idle::AUpgradedManager* FirstAwaited();
  /// Others wait for those who become quicker by it, and it is worth its price.
  static bool IsAwaited(const Upgradable& one);
  /// The player can pay for it, and it pays for itself before a move undoes it. Nothing else does so much
  /// sooner, not even what he has to save up for, unless it costs but small change.
  static bool IsBest(const Upgradable& one);

  void OnWorldInit() override;
  void OnFrame() override;

 private:
  using Place = std::size_t;                // among the stages
  static constexpr double kEndless = 1e99;  // logs, for whom nothing limits yet
  static constexpr double kNever = std::numeric_limits<double>::infinity();

  /// More gold in a second from what becomes so many times as good.
  using Gain = std::function<double(double)>;
  /// Levels, with those of others who have to become quicker together.
  struct Offer {
    const Upgradable* one;
    double price, payback;  // gold, and the seconds in which that comes back
  };
  /// A machine, or a line of them.
  struct Taker {
    double gold = 0, logs = kEndless;  // for each of these, and how many it takes in a second
    /// One more works on what they have made.
    void Add(const Taker& next);
  };

  static double IncomeWith(const Corvane::Idle::World& world, double moreLogs,
                           Taker (*takerOf)(const MachineData&) = BoostedTakerOf);
  void FollowForests();
  void FollowFactory();
  Place Add(const Corvane::Idle::AUpgradedManager& worker, std::vector<Upgradable*> upgradables,
            Fullness before);
  Place AddMachine(const MachineData& machine, Fullness before);

  void Look();
  void LookAtFactory();
  Taker LookAtLine(const std::vector<Place>& line, bool isRunning);
  Taker LookAtPeeler(Stage& peeler);
  static Taker TakerOf(const MachineData& machine);
  static Taker BoostedTakerOf(const MachineData& machine);
  static double LogsFor(const Taker& one, const std::vector<Taker>& all, double logs);
  static double GoldFor(std::vector<Taker> takers, double logs);
  static double GoldForNext(std::vector<Taker> takers, double logs);
  void LookAtForests(const std::vector<Taker>& lines, const std::vector<Taker>& peelers);
  void LookAtSale();

  double Wait(SecuredDouble price) const;
  double WaitForMove() const;
  std::vector<Offer> OffersOf(const Upgradable& one, const Gain& gainOf, double peers = 1) const;
  std::vector<Offer> OffersOf(const Upgradable& one, const Stage& stage) const;
  void Consider(const std::vector<Offer>& offers);
  void Consider(const Upgradable& one, double earning);
  void ConsiderGold(const std::vector<std::vector<Place>>& lines);
  void LookForOffers();
  void ConsiderTrees();
  void ChooseOffers();
  bool PaysBack(const Stage& stage, const Upgradable& one) const;
  static const WoodFlow* Shown();

  std::vector<Stage> stages_;
  Place planters_ = 0, choppers_ = 0, trucks_ = 0, logForklifts_ = 0, boards_ = 0, packing_ = 0, packer_ = 0;
  std::vector<Place> peelers_;
  std::vector<std::vector<Place>> lines_;
  std::vector<Offer> offers_;  // the best
  double income_ = 0;          // without boosts
  int looks_ = 0;
  bool isWoodShort_ = false;  // until some more comes than the lines take
  float sinceLook_ = 0;       // seconds
};
