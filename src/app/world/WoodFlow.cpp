#include "app/world/WoodFlow.h"

#include <algorithm>

#include "app/world/PowerUpManager.h"
#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "app/world/WorldVisual.h"
#include "commerce/orders/OrderManager.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/logistics/StackStorageGroupData.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"
#include "model/idle/FactoryParameters.h"
#include "model/idle/MachineParameters.h"
#include "model/idle/Upgradable.h"
#include "model/idle/WorkerParameters.h"
#include "outdoor/AVehicleGroupData.h"
#include "outdoor/ChopperGroupData.h"
#include "outdoor/ForestData.h"
#include "outdoor/ForestGroupData.h"
#include "outdoor/ForestTruckGroupData.h"
#include "outdoor/OutdoorManager.h"
#include "outdoor/PlanterGroupData.h"
#include "outdoor/TreeData.h"
#include "outdoor/TreeSpecies.h"

using Corvane::Idle::MicroBoost;
using Corvane::Idle::Upgradable;
using Corvane::Idle::World;

DESCRIBE(WoodFlow) {}

namespace {

// Of a pile; ./test economy says whether it pays to help those who are found by them.
constexpr double kAny = 0.05, kLittle = 0.15, kSome = 0.3, kAll = 0.9;
constexpr double kMuchRoom = 2;    // where nobody knows who would be slow next
constexpr int kMemory = 60;        // times that it looks
constexpr double kPatience = 600;  // seconds in which a level pays for itself
constexpr double kAhead = 900;     // seconds for which trees and piles have to last

double RoomOf(const IStorageData& pile) { return pile.Capacity() - pile.Count(); }
double HowFull(const std::vector<const IStorageData*>& piles) {
  double count = 0, capacity = 0;
  for (const IStorageData* pile : piles) {
    count += pile->Count();
    capacity += pile->Capacity();
  }
  return capacity > 0 ? count / capacity : 0;
}
WoodFlow::Fullness FullnessOf(const StackStorageGroupData& group) {
  return [pile = group.storageDatas.front().Get()] { return HowFull({pile}); };
}

/// For two minutes machines are quicker than all who bring and take their wood.
bool IsHurried(const World& world) {
  const auto* boosts = world.PowerUpManager();
  return boosts && boosts->VideoSpeed()->Activated();
}

/// A pile that grows while they sleep says nothing about how quick they are.
bool Sleeps(const AUpgradedManager& worker) {
  const auto* vehicles = dynamic_cast<const AVehicleGroupData*>(&worker);
  return vehicles && !vehicles->CanAutoMove() && vehicles->AwakeEnergy() <= 0;
}

const MachineData& MachineOf(const WoodFlow::Stage& stage) {
  return dynamic_cast<const MachineData&>(*stage.worker);
}

// Without the boosts that videos pay for: most end before a level has paid for itself.
double EarningOf(const MachineData& machine) {
  return machine.parameters->Get("ProcessEarningNoRV")->Value();
}
double SpeedOf(const MachineData& machine) { return machine.parameters->Get("ProcessSpeedNoRV")->Value(); }
double EarningOf(const World& world) { return world.Parameters()->ProcessEarningNoRV()->Value(); }

/// Of what the lines earn: those that have no room for what they make.
double HowMuchStands(const IndoorManager& indoor) {
  double standing = 0, all = 0;
  for (const auto& line : indoor.machineChains) {
    const MachineData* last = line->OutputMachineData();
    if (!last) break;
    const double earning = line->parameters->ProcessEarning()->Value();
    all += earning;
    if (HowFull({last->outputStorage.Get()}) > kAll) standing += earning;
  }
  return all > 0 ? standing / all : 0;
}

/// How many times as much it is worth so many levels later.
double Growth(const Upgradable& one, int levels) {
  if (one.FinalValue() == one.NextFinalValue()) return 1;  // as good as it gets
  const int level = one.CurrentLevel() + levels;
  const MicroBoost* milestone = one.NextMicroBoost();
  const double more = milestone && milestone->level <= level ? milestone->multiplier : 1;
  const double growth = double{one.GetValue(level) / one.Value()} * more;
  return std::max(growth, 1 / growth);  // of seconds, fewer are better
}

double PaceOf(const AWorkerGroupData& people) {
  const double seconds = people.ProductivityParameter()->Value();  // from one tree to the next
  return seconds > 0 ? 1 / seconds : 0;
}

/// Trees and logs in a second.
struct Wood {
  double felling, planting;  // what people can do
  double grown, piled;       // what stands and lies there
  double Trees() const { return std::min(felling, planting + grown); }
  double Logs() const { return Trees() + piled; }
};
Wood WoodOf(const World& world) {
  const OutdoorManager& outdoor = *world.OutdoorManager();
  double trees = 0, logs = world.IndoorManager()->rawStorageGroup->storageDatas.front()->Count();
  for (const auto& forest : outdoor.ForestGroupData()->ForestDatas()) {
    if (!forest->IsActive.Value()) continue;
    trees += forest->TotalMatured();
    logs += forest->LogStorageDatas().front()->Count();
  }
  constexpr double kOnTheWay = 8;  // logs; these never come to an end
  return {PaceOf(*outdoor.ChopperGroupData()), PaceOf(*outdoor.PlanterGroupData()), trees / kAhead,
          std::max(0.0, logs - kOnTheWay) / kAhead};
}

/// What felling one brings, of those that stand there, and of those that will.
double GoldForATree(const World& world) {
  double gold = 0, trees = 0;
  for (const auto& forest : world.OutdoorManager()->ForestGroupData()->ForestDatas()) {
    if (!forest->IsActive.Value()) continue;
    for (const auto& tree : forest->TreeDatas()) {
      const TreeSpecies* species = tree->IsCut() ? forest->SelectedTreeSpecies() : tree->Species();
      if (!species) continue;
      gold += double{species->GoldPerTree()};
      ++trees;
    }
  }
  return trees > 0 ? gold / trees : 0;
}

/// As a part of what they would be worth if all trees were of the kind that is planted now.
double WorthOf(double comingLogs, const World& world) {
  double trees = 0, difference = 0;
  for (const auto& forest : world.OutdoorManager()->ForestGroupData()->ForestDatas()) {
    const TreeSpecies* planted = forest->SelectedTreeSpecies();
    if (!forest->IsActive.Value() || !planted) continue;
    for (const auto& tree : forest->TreeDatas()) {
      if (tree->IsCut() || !tree->Species()) continue;
      ++trees;
      difference += double{tree->Species()->LogValue() / planted->LogValue()} - 1;
    }
  }
  return trees > 0 ? 1 + difference / std::max(trees, comingLogs * kAhead) : 1;
}

}  // namespace

// ---- its stages

void WoodFlow::OnWorldInit() {
  stages_.clear();
  peelers_.clear();
  lines_.clear();
  looks_ = 0;
  isWoodShort_ = false;
  FollowForests();
  FollowFactory();
}

WoodFlow::Place WoodFlow::Add(const AUpgradedManager& worker, std::vector<Upgradable*> upgradables,
                              Fullness before) {
  std::erase_if(upgradables, [](const Upgradable* one) { return one->hidden; });
  stages_.push_back({&worker, std::move(upgradables), std::move(before)});
  return stages_.size() - 1;
}

void WoodFlow::FollowForests() {
  const OutdoorManager& outdoor = *WorldData()->OutdoorManager();
  const auto felled = [&forests = outdoor.ForestGroupData()->ForestDatas()] {
    std::vector<const IStorageData*> piles;
    for (const auto& forest : forests) {
      if (forest->IsActive.Value()) piles.push_back(forest->LogStorageDatas().front().Get());
    }
    return HowFull(piles);
  };
  const auto add = [this](const AUpgradedManager& group, Fullness before) {
    return Add(group, group.Upgradables(), std::move(before));
  };
  planters_ = add(*outdoor.PlanterGroupData(), {});
  choppers_ = add(*outdoor.ChopperGroupData(), {});
  trucks_ = add(*outdoor.ForestTruckGroupData(), felled);
}

void WoodFlow::FollowFactory() {
  const IndoorManager& indoor = *WorldData()->IndoorManager();
  for (const auto& machine : indoor.preprocessMachineGroup->machineDatas) {
    peelers_.push_back(AddMachine(*machine, [machine = machine.Get()] {
      return HowFull({machine->outputStorage.Get()}) > kSome ? 0 : HowFull({machine->inputStorage.Get()});
    }));
  }
  for (const auto& line : indoor.machineChains) {
    std::vector<Place>& places = lines_.emplace_back();
    for (const auto& machine : line->machineDatas) {
      // Those behind the first one take what it has made, sooner or later.
      places.push_back(
          AddMachine(*machine, [first = line->First()] { return HowFull({first->inputStorage.Get()}); }));
    }
  }
  const MachineData& packer = *indoor.bundleMachineGroup->First();
  packer_ = AddMachine(packer, [&packer] { return HowFull({packer.inputStorage.Get()}); });
  for (const auto& forklifts : indoor.vehicleGroupDatas) {
    const auto add = [this, &forklifts](Fullness before) {
      return Add(*forklifts, forklifts->Upgradables(), std::move(before));
    };
    switch (forklifts->TargetType()) {
      case NodeTargetType::RawToProcess:
        logForklifts_ = add(FullnessOf(*indoor.rawStorageGroup));
        break;
      case NodeTargetType::MachineToStorage:
        boards_ = add([&indoor] { return HowMuchStands(indoor); });
        break;
      default:
        packing_ = add(FullnessOf(*indoor.sellableStorageGroup));
    }
  }
}

/// Those that come are taken to have enough, until they have stood without any for a while.
WoodFlow::Place WoodFlow::AddMachine(const MachineData& machine, Fullness before) {
  return Add(machine, {machine.processDurationUpgrade.Get()},
             [&machine, before = std::move(before)] { return machine.isUnlocked() ? before() : 1; });
}

// ---- who is slow

void WoodFlow::OnFrame() {
  constexpr float kInterval = 1;
  sinceLook_ += engine::Time().delta;
  if (sinceLook_ < kInterval) return;
  sinceLook_ = 0;
  Look();
}

void WoodFlow::Look() {
  constexpr double kNoticeable = 0.02;  // of the income
  const bool isHurried = IsHurried(*WorldData());
  for (Stage& stage : stages_) {
    if (stage.before && !isHurried && !Sleeps(*stage.worker))
      stage.hasToDo += (stage.before() - stage.hasToDo) / kMemory;
    stage.earning = 0;
    stage.room = stage.peers = stage.runs = 1;
  }
  ++looks_;
  LookAtFactory();
  const double income = EarningOf(*WorldData());
  for (Stage& stage : stages_) {
    stage.isAwaited = stage.peers == 1 && stage.earning * (stage.room - 1) > income * kNoticeable;
  }
  LookForOffers();
}

void WoodFlow::LookAtFactory() {
  const bool isBlocked = stages_[boards_].hasToDo > kLittle;
  std::vector<Taker> lines, peelers;
  for (const auto& line : lines_) {
    if (MachineOf(stages_[line.front()]).isUnlocked()) lines.push_back(LookAtLine(line, !isBlocked));
  }
  if (lines.empty()) return;  // nobody needs more wood yet
  for (const Place place : peelers_) {
    if (MachineOf(stages_[place]).isUnlocked()) peelers.push_back(LookAtPeeler(stages_[place]));
  }
  isBlocked ? LookAtSale() : LookAtForests(lines, peelers);
  const double logs = WoodOf(*WorldData()).Logs();
  const auto run = [this, logs](Place place, const Taker& one, const std::vector<Taker>& all) {
    stages_[place].runs = LogsFor(one, all, logs) / SpeedOf(MachineOf(stages_[place]));
  };
  for (std::size_t i = 0; i < peelers.size(); ++i) run(peelers_[i], peelers[i], peelers);
  for (std::size_t i = 0; i < lines.size(); ++i) {
    for (const Place place : lines_[i]) run(place, lines[i], lines);
  }
}

WoodFlow::Taker WoodFlow::TakerOf(const MachineData& machine) {
  return {EarningOf(machine) / SpeedOf(machine), SpeedOf(machine)};
}
/// At the moment.
WoodFlow::Taker WoodFlow::BoostedTakerOf(const MachineData& machine) {
  const double speed = machine.parameters->Get("ProcessSpeed")->Value();
  return {machine.parameters->ProcessEarning()->Value() / speed, speed};
}
/// All are as quick as the slowest of them.
void WoodFlow::Taker::Add(const Taker& next) {
  gold += next.gold;
  logs = std::min(logs, next.logs);
}

WoodFlow::Taker WoodFlow::LookAtLine(const std::vector<Place>& line, bool isRunning) {
  constexpr double kAlike = 1.01;  // by less than two levels
  Taker all;
  std::vector<std::pair<double, Stage*>> speeds;
  for (const Place place : line) {
    const MachineData& machine = MachineOf(stages_[place]);
    if (!machine.isUnlocked()) break;
    speeds.emplace_back(SpeedOf(machine), &stages_[place]);
    all.Add(TakerOf(machine));
  }
  std::ranges::sort(speeds);
  const auto next =
      std::ranges::find_if(speeds, [&all](const auto& one) { return one.first > all.logs * kAlike; });
  if (!isRunning || stages_[line.front()].hasToDo < kAny) return all;
  const auto priceOf = [](const Stage& stage) { return double{stage.upgradables.front()->Price()}; };
  double price = 0;
  for (auto one = speeds.begin(); one != next; ++one) price += priceOf(*one->second);
  for (auto one = speeds.begin(); one != next; ++one) {
    one->second->earning = all.gold * all.logs;
    one->second->room = next == speeds.end() ? kMuchRoom : next->first / all.logs;
    one->second->peers = price / priceOf(*one->second);
  }
  return all;
}

/// It earns more if it has always some logs, and gets rid of them.
WoodFlow::Taker WoodFlow::LookAtPeeler(Stage& peeler) {
  const MachineData& machine = MachineOf(peeler);
  if (peeler.hasToDo > kSome && HowFull({machine.outputStorage.Get()}) <= kSome) {
    peeler.earning = EarningOf(machine);
    peeler.room = kMuchRoom;
  }
  return TakerOf(machine);
}

/// Those who earn the most by a log are served first.
double WoodFlow::LogsFor(const Taker& one, const std::vector<Taker>& all, double logs) {
  for (const Taker& other : all) {
    if (other.gold > one.gold) logs -= other.logs;
  }
  return std::clamp(logs, 0.0, one.logs);
}

double WoodFlow::GoldFor(std::vector<Taker> takers, double logs) {
  std::ranges::sort(takers, std::greater(), &Taker::gold);
  double gold = 0;
  for (const Taker& one : takers) {
    const double taken = std::min(one.logs, logs);
    gold += taken * one.gold;
    logs -= taken;
  }
  return gold;
}

/// What one more log brings.
double WoodFlow::GoldForNext(std::vector<Taker> takers, double logs) {
  std::ranges::sort(takers, std::greater(), &Taker::gold);
  for (const Taker& one : takers) {
    if (logs < one.logs) return one.gold;
    logs -= one.logs;
  }
  return 0;
}

/// It is too late to wait until the machines stand: a tree takes its time.
void WoodFlow::LookAtForests(const std::vector<Taker>& lines, const std::vector<Taker>& peelers) {
  // Machines feel it when so much is missing. Without a reserve they would never be worth more speed.
  constexpr double kFelt = 0.95, kReserve = 1.25;
  const auto isBusy = [this](Place place) { return stages_[place].hasToDo > kSome; };
  const Wood wood = WoodOf(*WorldData());
  double taken = 0;
  for (const Taker& line : lines) taken += line.logs;
  Place slow = wood.felling < wood.planting + wood.grown ? choppers_ : planters_;
  double pace = slow == choppers_ ? wood.felling : wood.planting, coming = wood.Logs();
  if (isBusy(logForklifts_) || isBusy(trucks_)) {
    const bool isAnyHungry =
        std::ranges::any_of(lines_, [&](const auto& line) { return !isBusy(line.front()); });
    if (!isAnyHungry || (isBusy(logForklifts_) && std::ranges::any_of(peelers_, isBusy))) return;
    slow = isBusy(logForklifts_) ? logForklifts_ : trucks_;
    pace = coming = std::min(wood.Trees(), taken / kReserve);  // they bring less than the lines take
  }
  const double wanted = taken * kReserve, served = std::min(coming, taken / kReserve);
  isWoodShort_ = coming < (isWoodShort_ ? wanted : taken * kFelt);
  if (looks_ < kMemory || !isWoodShort_ || pace <= 0 || Sleeps(*stages_[slow].worker)) return;
  stages_[slow].earning = pace * (GoldForNext(lines, served) + GoldForNext(peelers, served));
  stages_[slow].room = std::min(1 + (wanted - coming) / pace, kMuchRoom);
}

/// The lines stand while nobody takes their boards to the customers.
void WoodFlow::LookAtSale() {
  Place slow = boards_;
  if (stages_[packing_].hasToDo > kAll) {
    if (!WorldData()->OrderManager()->HasProcessingOrder()) return;
    slow = stages_[packer_].hasToDo > kAll ? packer_ : packing_;
  }
  const double running = std::max(1 - stages_[boards_].hasToDo, 1 / kMuchRoom);
  stages_[slow].earning = EarningOf(*WorldData()) * running;
  stages_[slow].room = 1 / running;
}

// ---- what pays back

/// Seconds until the player has saved up so much.
double WoodFlow::Wait(SecuredDouble price) const {
  const double missing = price - WorldData()->Gold();
  return missing > 0 ? missing / income_ : 0;
}

/// Seconds until he can move, which undoes all that he has bought here.
double WoodFlow::WaitForMove() const {
  const Corvane::Idle::World& world = *WorldData();
  const auto* next = world.CanPrestige() ? world.NextPrestigeInfo() : nullptr;
  if (!next || world.Reputation() < next->reputationCost) return kNever;
  return Wait(next->cost);
}

/// The next level, and all up to a milestone, which may be worth more than what they cost together.
std::vector<WoodFlow::Offer> WoodFlow::OffersOf(const Upgradable& one, const Gain& gainOf,
                                                double peers) const {
  constexpr double kTrifle = 0.01;  // of the income
  constexpr int kSeveral = 10;      // levels that a held button buys
  const auto gain = [&](int levels) { return gainOf(Growth(one, levels)); };
  if (one.MaxUpgraded() || gain(kSeveral) < kTrifle * income_) return {};
  const auto offer = [&](int levels) {
    const double price = double{one.GetEffectiveBulkCost(levels)} * peers;
    return Offer{&one, price, gain(levels) > 0 ? price / gain(levels) : kNever};
  };
  const MicroBoost* milestone = one.NextMicroBoost();
  if (!milestone) return {offer(1)};
  return {offer(1), offer(milestone->level - one.CurrentLevel())};
}

std::vector<WoodFlow::Offer> WoodFlow::OffersOf(const Upgradable& one, const Stage& stage) const {
  const auto gain = [&stage](double growth) { return stage.earning * (std::min(growth, stage.room) - 1); };
  return OffersOf(one, gain, stage.peers);
}

void WoodFlow::Consider(const std::vector<Offer>& offers) {
  offers_.insert(offers_.end(), offers.begin(), offers.end());
}
/// What it makes better earns so much.
void WoodFlow::Consider(const Upgradable& one, double earning) {
  Consider(OffersOf(one, [earning](double growth) { return earning * (growth - 1); }));
}

/// A line that makes more of each log may also get more of them.
void WoodFlow::ConsiderGold(const std::vector<std::vector<Place>>& lines) {
  const double logs = WoodOf(*WorldData()).Logs();
  std::vector<Taker> takers;
  for (const auto& line : lines) {
    Taker& all = takers.emplace_back();
    for (const Place place : line) {
      if (MachineOf(stages_[place]).isUnlocked()) all.Add(TakerOf(MachineOf(stages_[place])));
    }
  }
  for (std::size_t i = 0; i < lines.size(); ++i) {
    for (const Place place : lines[i]) {
      const MachineData& machine = MachineOf(stages_[place]);
      if (!machine.isUnlocked()) continue;
      Consider(OffersOf(*machine.valueMultUpgrade, [&](double growth) {
        std::vector<Taker> better = takers;
        better[i].gold += TakerOf(machine).gold * (growth - 1);
        return GoldFor(better, logs) - GoldFor(takers, logs);
      }));
    }
  }
}

/// Whoever would have to wait for something better spends only small change on what pays back much later.
void WoodFlow::ChooseOffers() {
  constexpr double kNearly = 1.5, kSmallChange = 0.15;  // the latter of his gold
  Offer best{nullptr, 0, kNever};                       // its wait included
  const auto compare = [&](double price, double payback) {
    if (Wait(price) + payback < best.payback) best = {nullptr, price, Wait(price) + payback};
  };
  for (const Offer& offer : offers_) compare(offer.price, offer.payback);
  for (const MachineData* machine : WorldExtensions::GetMainMachines(*WorldData())) {
    const double price = machine->unlockCost;
    if (machine->IsForSale()) compare(price, price / EarningOf(*machine));
  }
  const double gold = WorldData()->Gold(), spare = std::max(gold - best.price, gold * kSmallChange);
  const double move = WaitForMove();
  std::erase_if(offers_, [&](const Offer& offer) {
    const double latest =
        offer.price < spare ? std::max(best.payback * kNearly, kPatience) : best.payback * kNearly;
    return !(offer.payback < std::min(latest, move));
  });
}

void WoodFlow::LookForOffers() {
  offers_.clear();
  income_ = IncomeWith(*WorldData(), 0, TakerOf);
  for (const Stage& stage : stages_) {
    if (stage.earning <= 0) continue;
    for (const Upgradable* one : stage.upgradables) Consider(OffersOf(*one, stage));
  }
  std::vector<std::vector<Place>> peelers;
  for (const Place peeler : peelers_) peelers.push_back({peeler});
  ConsiderGold(peelers);
  ConsiderGold(lines_);
  constexpr double kOrders = 0.23;  // what customers pay, for all that machines earn
  Consider(*MachineOf(stages_[packer_]).valueMultUpgrade, income_ * kOrders);
  ConsiderTrees();
  ChooseOffers();
}

/// Better logs, and sharper axes, which also bring more gold for each tree.
void WoodFlow::ConsiderTrees() {
  const double income = EarningOf(*WorldData());
  const OutdoorManager& outdoor = *WorldData()->OutdoorManager();
  std::vector<const TreeSpecies*> grown;
  for (const auto& forest : outdoor.ForestGroupData()->ForestDatas()) {
    if (forest->IsActive.Value() && forest->SelectedTreeSpecies())
      grown.push_back(forest->SelectedTreeSpecies());
  }
  for (const TreeSpecies* species : grown) {
    const auto forests = static_cast<double>(std::ranges::count(grown, species));
    Consider(*species->logValueUpgrade, income * (forests / static_cast<double>(grown.size())));
  }
  const ChopperGroupData& choppers = *outdoor.ChopperGroupData();
  const Upgradable& axes = *choppers.chopDamageUpgrade;
  const double perSharpness = (choppers.chopGoldMult.b - 1) / (Growth(axes, 1) - 1);
  // The market day ends before that.
  const double boost = choppers.ChopGoldMult() / choppers.parameters->Get("ChopGoldMultiplierNoRV")->Value();
  Consider(axes, IncomeOfFelling(*WorldData()) / boost * perSharpness);
}

// ---- what the yard earns

double WoodFlow::FelledTrees(const Corvane::Idle::World& world) { return WoodOf(world).Trees(); }
double WoodFlow::IncomeOfFelling(const Corvane::Idle::World& world) {
  return FelledTrees(world) * GoldForATree(world);
}

double WoodFlow::WorthOfLogs(const Corvane::Idle::World& world, double count) {
  return (IncomeWith(world, count) - Income(world)) * kAhead;
}

double WoodFlow::IncomeWith(const Corvane::Idle::World& world, double moreLogs,
                            Taker (*takerOf)(const MachineData&)) {
  const IndoorManager* indoor = world.IndoorManager();
  if (!indoor || !world.OutdoorManager()) return world.Parameters()->ProcessEarning()->Value();
  std::vector<Taker> peelers, lines;
  double peeled = 0, sawn = 0, room = 0;
  for (const auto& machine : indoor->preprocessMachineGroup->machineDatas) {
    if (!machine->isUnlocked()) continue;
    room += RoomOf(*machine->outputStorage);
    peelers.push_back(takerOf(*machine));
    peeled += peelers.back().logs;
  }
  for (const auto& line : indoor->machineChains) {
    if (!line->First()->isUnlocked()) continue;
    room += RoomOf(*line->First()->inputStorage);
    Taker& all = lines.emplace_back();
    for (const auto& machine : line->machineDatas) {
      if (machine->isUnlocked()) all.Add(takerOf(*machine));
    }
    sawn += all.logs;
  }
  const double coming = WoodOf(world).Logs();
  double logs = coming + moreLogs / kAhead;
  if (!lines.empty()) logs = std::min(logs, sawn + room / kAhead);  // peelers stop once nobody takes more
  sawn = std::min({sawn, peeled, logs});
  return (GoldFor(peelers, logs) + GoldFor(lines, sawn)) * WorthOf(coming, world) + IncomeOfFelling(world);
}

// ---- in the yard that shows

const WoodFlow* WoodFlow::Shown() {
  const WorldVisual* yard = WorldVisual::Active();
  return yard ? yard->WoodFlow() : nullptr;
}

bool WoodFlow::PaysBack(const Stage& stage, const Upgradable& one) const {
  return stage.isAwaited && std::ranges::any_of(OffersOf(one, stage), [](const Offer& offer) {
           return offer.payback <= kPatience;
         });
}

const AUpgradedManager* WoodFlow::FirstAwaited() {
  if (!Shown()) return nullptr;
  for (const Stage& stage : Shown()->stages_) {
    if (std::ranges::any_of(stage.upgradables,
                            [&stage](const Upgradable* one) { return Shown()->PaysBack(stage, *one); }))
      return stage.worker;
  }
  return nullptr;
}

bool WoodFlow::IsAwaited(const Upgradable& one) {
  return Shown() && std::ranges::any_of(Shown()->stages_, [&one](const Stage& stage) {
           return std::ranges::find(stage.upgradables, &one) != stage.upgradables.end() &&
                  Shown()->PaysBack(stage, one);
         });
}

bool WoodFlow::IsBest(const Upgradable& one) {
  if (!Shown()) return false;
  const SecuredDouble gold = Shown()->WorldData()->Gold();
  return one.CanUpgrade(gold) && std::ranges::any_of(Shown()->offers_, [&one, gold](const Offer& offer) {
           return offer.one == &one && offer.price <= gold;
         });
}
