#pragma once
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "app/world/World.h"
#include "model/idle/Upgradable.h"

class IStorageData;
class MachineData;
class MachineGroupData;
class Order;

/// Plays a world as somebody would who looks at it: a full pile tells which stage of the yard to make
/// quicker, and of all that helps he buys what pays back soonest. He presses only what a player can press.
class Player {
 public:
  explicit Player(Corvane::Idle::World& world);

  /// What he does in a second of the game.
  void Act();

  /// All that the yard has earned so far, spent or not.
  double Earned() const { return world_.Gold() + spent_ - begin_; }
  /// Seconds since he last could pay for something useful.
  int Waited() const { return waited_; }

  /// Machines and forests, and helpers (people and vehicles), just before he pays for one. False keeps him
  /// from it for good.
  std::function<bool(const std::string& name, bool isHelper)> OnNewThing = [](const std::string&, bool) {
    return true;
  };

 private:
  using Upgradable = Corvane::Idle::Upgradable;
  using Fullness = std::function<double()>;  // of some piles, from 0 to 1

  /// Those who work from one pile to the next hold up all others while the first is full and the next is not.
  struct Stage {
    std::vector<Upgradable*> upgradables;
    Fullness before, after;
    const MachineGroupData* line = nullptr;  // the machines that earn more by it; none: all of them
    double slowness = 0;                     // for how much of the last time they did
  };
  struct Wish {
    double price, gain;  // gold, and gold a second
    std::function<void()> take;
    std::string newThing;  // its name, if it is one
    bool isHelper = false;
  };

  void LookAtForests();
  void LookAtFactory();
  void LookAtMachine(const MachineData& machine, const IStorageData& before);
  void AddStage(std::vector<Upgradable*> upgradables, Fullness before, Fullness after);
  void Watch();
  void ServeCustomers();
  double WorthOf(const Order& order) const;
  void TendWorkshop();
  void Buy();
  std::vector<Wish> Wishes() const;
  void WishForNewThings(std::vector<Wish>& wishes) const;
  void WishForLevels(std::vector<Wish>& wishes) const;
  bool CanPay(const Wish& wish) const { return wish.price <= world_.Gold(); }
  bool IsUseful(const Wish& wish) const;
  double EarningOf(const Stage& stage) const;
  double SecondsToPayBack(const Wish& wish) const;
  double GoldForATree() const;

  Corvane::Idle::World& world_;
  std::vector<Stage> stages_;
  std::set<std::string> refused_;
  double begin_, spent_ = 0;
  double income_ = 0, earnedBefore_ = 0;  // in a second, lately
  double felling_ = 0, treesBefore_ = 0;  // the same for trees alone
  int waited_ = 0;
};
