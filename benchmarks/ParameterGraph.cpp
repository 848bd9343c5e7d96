// uses: model/idle
#include <cstdio>
#include <memory>
#include <vector>

#include "benchmarks/Compare.h"
#include "engine/scene/Runtime.h"
#include "model/idle/AbstractEvaluator.h"
#include "model/idle/FactoryParameters.h"
#include "model/idle/MachineParameters.h"
#include "model/idle/UpgradableParameters.h"

using namespace Corvane::Idle;

namespace {

/// A full factory: forty machines in ten groups, each feeding its group, each group the factory. Two upgrades
/// belong to a machine, one for its duration and one for its value.
struct Factory {
  static constexpr int kMachines = 40, kGroups = 10;

  FactoryParameters factory;
  std::vector<std::unique_ptr<MachineGroupParameters>> groups;
  std::vector<std::unique_ptr<MachineParameters>> machines;
  std::vector<std::unique_ptr<UpgradableParameters>> upgrades;
  // Evaluators and bridges are given the addresses of these two, so a Factory has to stay where it
  // was built.
  Parameter logValue{"log value", 10}, milestone{"milestone", 0.5};
  // Bare pointers into the sets above: nodes has every parameter of every set, shown only the
  // twenty that a screen would read.
  std::vector<IParameter*> nodes, shown;

  // Builds from the top down, since a group joins the factory and a machine joins its group: what
  // is joined to must have gone through Setup before its parameters can be fetched by name.
  Factory() {
    factory.Setup();
    Collect(factory);
    // Adds the parameter of one set as an input to the parameter of the same name in another. The
    // cast is unchecked, so the name must stand for an evaluator in the receiving set.
    const auto join = [](Parameters& from, Parameters& to, const char* name) {
      static_cast<AbstractEvaluator*>(to.Get(name))->Add(from.Get(name));
    };
    for (int i = 0; i < kGroups; ++i) {
      groups.push_back(std::make_unique<MachineGroupParameters>());
      groups.back()->Setup();
      Collect(*groups.back());
      for (const char* name : {"Earning", "ProcessEarning", "EarningNoRV", "ProcessEarningNoRV"}) {
        join(*groups.back(), factory, name);
      }
    }
    for (int i = 0; i < kMachines; ++i) {
      machines.push_back(std::make_unique<MachineParameters>());
      MachineParameters& machine = *machines.back();
      machine.Setup();
      Collect(machine);
      machine.ProcessGoldFactor()->SetValue(0.5);
      AddUpgrade(std::make_unique<UpgradableParameters>());
      const UpgradableParameters& duration = AddUpgrade(std::make_unique<DurationLimitParameters>());
      // Bridges take their value from elsewhere: the two durations from this machine's own
      // upgrade, the average from the one logValue that all forty machines share.
      static_cast<BridgeParameter*>(machine.Get("ProcessDuration"))->Connect(duration.FinalValue());
      static_cast<BridgeParameter*>(machine.Get("ProcessDurationNoRV"))->Connect(duration.FinalValueNoRV());
      static_cast<BridgeParameter*>(machine.Get("AverageLogValue"))->Connect(&logValue);
      for (const char* name : {"GoldMultiplier", "GoldMultiplierNoRV"}) {
        // Here the flow turns round: the factory's multiplier goes down into each machine, while
        // earnings go up. One change of prestige can therefore reach all forty.
        static_cast<AbstractEvaluator*>(machine.Get(name))->Add(factory.Get(name));
      }
      for (const char* name : {"Earning", "ProcessEarning", "EarningNoRV", "ProcessEarningNoRV"}) {
        // Machines are dealt out by turns: 3, 13, 23 and 33 all feed group 3, so each group gets
        // four.
        join(machine, *groups[static_cast<std::size_t>(i % kGroups)], name);
      }
    }
    shown = {factory.Earning(), factory.ProcessEarning(), factory.EarningNoRV(), factory.ProcessEarningNoRV(),
             factory.OfflineFormula()};
    // Five figures of the factory and fifteen of machines make the twenty that Read sums.
    for (int i = 0; i < 15; ++i) shown.push_back(machines[static_cast<std::size_t>(i)]->ProcessEarning());
  }

  // Takes ownership and hands back a reference that stays good while upgrades grows, because
  // growth moves the unique_ptrs and not the sets they own. Setup comes first, as the values are
  // reached through it.
  const UpgradableParameters& AddUpgrade(std::unique_ptr<UpgradableParameters> upgrade) {
    upgrade->Setup();
    upgrade->BaseValue()->SetValue(2);
    static_cast<AbstractEvaluator*>(upgrade->MicroBoosts())->Add(&milestone);
    Collect(*upgrade);
    upgrades.push_back(std::move(upgrade));
    return *upgrades.back();
  }
  void Collect(const Parameters& set) {
    for (const std::string& key : set.Keys()) nodes.push_back(set.Get(key));
  }
  double Read() const {
    double sum = 0;
    for (const IParameter* node : shown) sum += node->Value();
    return sum;
  }
};

}  // namespace

int main() {
  engine::Runtime runtime;
  Factory factory;
  double sink = 0, step = 0;
  const auto everything = [&] {  // all that can be worked out hangs on these three
    // The step only grows, so no SetValue repeats the value that is already there.
    factory.logValue.SetValue(step += 0.001);
    factory.milestone.SetValue(step);
    factory.factory.Prestige()->SetValue(step);
    for (const IParameter* node : factory.nodes) sink += node->Value();
  };
  Compare(
      "one machine changes, 20 figures are read", 10,
      [&] {
        // One input of one machine is set. Machine 7 leads to group 7 and on to the factory, and
        // its own earning is among the shown figures as well.
        factory.machines[7]->ProcessGoldFactor()->SetValue(step += 0.001);
        sink += factory.Read();
      },
      everything);
  Compare(
      "the prestige multiplier changes", 4,
      [&] {
        factory.factory.Prestige()->SetValue(step += 0.001);
        sink += factory.Read();
      },
      everything);
  // The exit code hangs on the sum, so the compiler can't drop the reads as unused.
  return sink == 1 ? 1 : 0;
}
