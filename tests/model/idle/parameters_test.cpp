/*
 * Runs the idle parameter sets through their life: Setup makes the nodes, the tests read values by
 * accessor or by name, and Activators join a node of one set to a node of another. A link holds
 * its ends as a set and a key, so calling Setup again replaces the nodes while the link itself can
 * be used again. The tests at the end cover the search for parameters from an object and the check
 * of property names. Complaints go to the log of the TestRuntime, which several tests read as part
 * of the result.
 */
#include <gtest/gtest.h>

#include "engine/reflect/Describe.h"
#include "model/idle/AbstractEvaluator.h"
#include "model/idle/Activator.h"
#include "model/idle/FactoryParameters.h"
#include "model/idle/ForestParameters.h"
#include "model/idle/MachineParameters.h"
#include "model/idle/NodeTable.h"
#include "model/idle/OrderParameters.h"
#include "model/idle/ParameterManager.h"
#include "model/idle/ParameterResolver.h"
#include "model/idle/SerializedTraversal.h"
#include "model/idle/WorkerParameters.h"
#include "tests/TestRuntime.h"
#include "ui/framework/IValueTrigger.h"
#include "ui/framework/ValueCondition.h"

using namespace Corvane::Idle;
using engine::Make;

namespace {

// Only fills in the two ends and the mode; nothing is joined until Activate is called. The link
// keeps plain addresses of both sets, so they have to outlive its use.
std::shared_ptr<Activator> Link(Parameters& from, const char* source, Parameters& to, const char* target,
                                Activator::Mode mode) {
  auto link = Make<Activator>();
  link->src.target = &from;
  link->src.key = source;
  link->dst.target = &to;
  link->dst.key = target;
  link->mode = mode;
  return link;
}

// The sum names a node "b" that is not declared, which is what makes Setup throw std::logic_error
// in the test below.
struct Misspelt : Parameters {
  void Declare(NodeTable& nodes) const override {
    nodes.Parameter("a", 1);
    nodes.Sum("sum", {"a", "b"});
  }
};

// A value source worked by hand: writing to level tells nobody, so a test must call ValueChanged
// itself afterwards.
struct Level : engine::Object, IValueTrigger {
  double level = 0;
  std::vector<std::string> CategoryNames() const override { return {"Level"}; }
  double GetCategoryValue(int) const override { return level; }
  engine::Seen SeenAs() const override { return {this, nullptr}; }
};

}  // namespace

TEST(MachineParameters, EarnsWhatItsNumbersSay) {
  TestRuntime game;
  MachineParameters machine;
  machine.logSplits = 2;
  machine.Setup();
  // The cast is unchecked, so follow may only be given names of nodes that really are a
  // BridgeParameter.
  const auto follow = [&](const char* name, IParameter& source) {
    static_cast<BridgeParameter*>(machine.Get(name))->Connect(&source);
  };
  Parameter duration("d", 2), logValue("v", 10);
  follow("ProcessDuration", duration);
  follow("AverageLogValue", logValue);
  machine.ProcessGoldFactor()->SetValue(0.5);
  // A process duration of 2 gives a speed of 1 / 2 = 0.5.
  EXPECT_EQ(double(machine.Get("ProcessSpeed")->Value()), 0.5);
  EXPECT_EQ(double(machine.Earning()->Value()), 5);
  EXPECT_EQ(double(machine.ProcessEarning()->Value()), 5);
  EXPECT_EQ(double(machine.Get("TotalEarning")->Value()), 10);
  // The message after << is evaluated only when the check fails, so log[0] is not touched while
  // the log is empty.
  EXPECT_TRUE(game.log.empty()) << game.log[0];
  machine.Prefix("Saw", false);
  EXPECT_EQ(machine.Earning()->Name(), "[Saw Earning]");
}

TEST(Parameters, OfEveryKindSetUpWithoutAComplaint) {
  TestRuntime game;
  FactoryParameters factory;
  IndoorParameters indoor;
  OutdoorParameters outdoor;
  StorageParameters storage;
  VehicleParameters vehicle;
  MachineGroupParameters group;
  MachineChainParameters chain;
  ForestParameters forest;
  ForestGroupParameters forests;
  ChopperParameters choppers;
  PlanterParameters planters;
  FactoryOrderParameters orders;
  // The element type is spelled out because the addresses have different types, from which a plain
  // braced list could not deduce one.
  for (Parameters* set :
       std::initializer_list<Parameters*>{&factory, &indoor, &outdoor, &storage, &vehicle, &group, &chain,
                                          &forest, &forests, &choppers, &planters, &orders}) {
    set->Setup();
  }
  EXPECT_TRUE(game.log.empty()) << game.log[0];
  // Nothing has been connected yet, so these are the values of fresh sets. They pin down what the
  // ratios give without input: 0 or 1 for most of them, but infinity for the group's duration per
  // log.
  EXPECT_EQ(double(choppers.InversedSpeed()->Value()), 0);
  EXPECT_EQ(double(choppers.Get("OneOverHireCount")->Value()), 1);
  EXPECT_EQ(double(planters.Get("Planter_Productivity")->Value()), 0);
  EXPECT_EQ(double(chain.PerLogProcessDuration()->Value()), 0);
  EXPECT_TRUE(std::isinf(double(group.PerLogProcessDuration()->Value())));
  Parameter eight("8", 8), one("1", 1);
  static_cast<BridgeParameter*>(orders.FlashSaleDurationAdd())->Connect(&eight);
  static_cast<BridgeParameter*>(orders.Get("FlashSaleDurationAdd_Sup"))->Connect(&one);
  EXPECT_EQ(double(orders.FlashSaleDurationAdd_Final()->Value()), 3);
}

TEST(Parameters, TellWhatAClassDeclares) {
  TestRuntime game;
  const auto& type = engine::TypeOf<FactoryOrderParameters>();
  EXPECT_EQ(Parameters::AttributedParameterNames(type, false),
            (std::vector<std::string>{"ShareOfGain", "FactoryValueMult"}));
  // With true the list holds more than the two names above, and the third is _One_. If the list
  // were shorter, at() would throw and fail the test instead of reading past its end.
  EXPECT_EQ(Parameters::AttributedParameterNames(type, true).at(2), "_One_");
}

TEST(Parameters, RefuseANameThatIsNotThere) {
  TestRuntime game;
  Misspelt set;
  EXPECT_THROW(set.Setup(), std::logic_error);
}

TEST(Activator, JoinsAndPartsInEveryMode) {
  TestRuntime game;
  MachineParameters machine;
  FactoryParameters factory;
  machine.Setup();
  factory.Setup();
  machine.Unlocked()->SetValue(8);

  auto contribute = Link(machine, "Unlocked", factory, "Earning", Activator::Mode::Contribute);
  contribute->Activate(true);
  // Activating twice must not add the source twice: Earning is 8 below, not 16.
  contribute->Activate(true);
  EXPECT_EQ(double(factory.Earning()->Value()), 8);
  contribute->Activate(false);
  EXPECT_EQ(double(factory.Earning()->Value()), 0);

  // A valve replaces the target's value instead of adding to it. The 5 set here gives way to the
  // source's 8, follows it to 9, and comes back when the valve is switched off.
  factory.OfflineFactor()->SetValue(5);
  auto valve = Link(machine, "Unlocked", factory, "OfflineFactor", Activator::Mode::Valve);
  valve->Activate(true);
  machine.Unlocked()->SetValue(9);
  EXPECT_EQ(double(factory.OfflineFactor()->Value()), 9);
  valve->Activate(false);
  EXPECT_EQ(double(factory.OfflineFactor()->Value()), 5);

  // A bridge makes ProcessDuration follow the source, here 5. Once parted it falls back to 1, its
  // value with nothing connected.
  auto bridge = Link(factory, "OfflineFactor", machine, "ProcessDuration", Activator::Mode::Bridge);
  bridge->Activate(true);
  EXPECT_EQ(double(machine.ProcessDuration()->Value()), 5);
  bridge->Activate(false);
  EXPECT_EQ(double(machine.ProcessDuration()->Value()), 1);

  // OfflineFactor takes no contributions, so the join fails with a message naming both ends. The
  // link still counts as activated, so Activated() does not tell whether the join succeeded.
  auto wrong = Link(machine, "Unlocked", factory, "OfflineFactor", Activator::Mode::Contribute);
  wrong->Activate(true);
  EXPECT_TRUE(game.HasLogged(
      "Failed to contribute from Unlocked (MachineParameters) to OfflineFactor (FactoryParameters)"));
  EXPECT_TRUE(wrong->Activated());
  // The source key does not exist in the machine. The log is read after both calls, so the test
  // does not say which of them wrote the message.
  auto lost = Link(machine, "Nowhere", factory, "Earning", Activator::Mode::Contribute);
  lost->ActivateSilent(true);
  lost->Activate(true);
  EXPECT_TRUE(game.HasLogged("Invalid src"));
}

TEST(Activator, PoursWhatItsSourceIsWorthNow) {
  TestRuntime game;
  MachineParameters machine;
  FactoryParameters factory;
  machine.Setup();
  factory.Setup();
  Parameter duration("duration", 7);
  factory.OfflineFactor()->SetValue(5);
  auto valve = Link(machine, "ProcessDuration", factory, "OfflineFactor", Activator::Mode::Valve);
  valve->Activate(true);
  // ProcessDuration has nothing connected yet, so the valve pours its 1.
  EXPECT_EQ(double(factory.OfflineFactor()->Value()), 1);
  // The source changes its worth by getting an input of its own, not by SetValue; an open valve
  // has to pass that on as well.
  static_cast<BridgeParameter*>(machine.ProcessDuration())->Connect(&duration);
  EXPECT_EQ(double(factory.OfflineFactor()->Value()), 7);
  // Setup replaces the machine's nodes while the valve is still open, so the valve must give back
  // the 5 without help from its old source.
  machine.Setup();
  valve->Activate(false);
  EXPECT_EQ(double(factory.OfflineFactor()->Value()), 5) << "given back, though the source is gone";

  // OfflineFormula is itself computed from OfflineFactor, so pouring it back would close a ring.
  // The link refuses with a log entry and leaves the 5 alone.
  auto circle = Link(factory, "OfflineFormula", factory, "OfflineFactor", Activator::Mode::Valve);
  circle->Activate(true);
  EXPECT_TRUE(game.HasLogged("which it is made of"));
  EXPECT_EQ(double(factory.OfflineFactor()->Value()), 5);
}

TEST(Activator, FindsTheNewNodesAfterASetWasSetUpAnew) {
  TestRuntime game;
  MachineParameters machine;
  FactoryParameters factory;
  factory.activators = {Link(machine, "Unlocked", factory, "Earning", Activator::Mode::Contribute)};
  // Each round replaces the nodes of both sets, and the same link must find the new ones by key.
  // Activate comes after both Setup calls because the ends have to exist by then.
  for (int round = 0; round < 2; ++round) {
    machine.Setup();
    factory.Setup();
    factory.Activate(true);
    machine.Unlocked()->SetValue(3);
    EXPECT_EQ(double(factory.Earning()->Value()), 3);
  }
  // Only the source's set is made anew. That alone switches the link off, so it has to be
  // activated again, and Earning then shows 4 with nothing left over from the earlier 3.
  machine.Setup();
  EXPECT_FALSE(factory.activators[0]->Activated()) << "one of its ends is gone";
  factory.Activate(true);
  machine.Unlocked()->SetValue(4);
  EXPECT_EQ(double(factory.Earning()->Value()), 4);
}

TEST(ConditionalActivator, StaysOnOnceItsConditionHeld) {
  TestRuntime game;
  MachineParameters machine;
  FactoryParameters factory;
  Level level;
  auto links = Make<ConditionalActivator>();
  // Holds while category 0 of level is at least 3. It starts at 0, so the first check finds the
  // link still off.
  links->condition = Make<ValueCondition>(&level, 0, ValueOperator{ValueOperator::Operator::GEqual, 3});
  links->activators = {Link(machine, "Unlocked", factory, "Earning", Activator::Mode::Contribute)};
  factory._conditionalActivators = {links};
  machine.Setup();
  factory.Setup();
  machine.Unlocked()->SetValue(7);
  factory.ConditionalParametersActivation();
  EXPECT_EQ(double(factory.Earning()->Value()), 0);
  // 3 just meets the condition and switches the link on; the drop to 0 no longer meets it, yet the
  // 7 stays.
  for (const double now : {3.0, 0.0}) {
    // The field is written before the announcement, so a listener gets the same number from the
    // argument and from GetCategoryValue.
    level.level = now;
    level.ValueChanged(0, now);
    EXPECT_EQ(double(factory.Earning()->Value()), 7);
  }
  // TearDown is what finally undoes the link; the node can still be read afterwards and is back at
  // 0.
  factory.TearDown();
  EXPECT_EQ(double(factory.Earning()->Value()), 0);
}

TEST(SerializedTraversal, ListsTheParametersThatAnObjectLeadsTo) {
  TestRuntime game;
  MachineParameters machine;
  FactoryParameters factory;
  ParameterManager manager;
  manager.parameters = {&machine, &factory};
  auto* traversal = game.Spawn<Corvane::SerializedTraversal>();
  // Without a target the search finds nothing and does not fail.
  traversal->Find();
  EXPECT_TRUE(traversal->descendants.empty());
  traversal->target = &manager;
  // Searching twice shows that a new search replaces the earlier result instead of adding to it.
  for (int time = 0; time < 2; ++time) traversal->Find();
  EXPECT_EQ(traversal->descendants, (std::vector<engine::Ref<engine::Object>>{&machine, &factory}));
}

TEST(ParameterResolver, SaysWhichPropertyIsMissing) {
  TestRuntime game;
  // An existing property passes silently; only a missing one is reported.
  ParameterResolver::Step{{"SerializedTraversal"}, "target"}.Setup();
  EXPECT_TRUE(game.log.empty());
  ParameterResolver::Step{{"SerializedTraversal"}, "goal"}.Setup();
  // The whole log is compared, so the message must match to the letter and appear once.
  EXPECT_EQ(game.log, std::vector<std::string>{"No filed goal of type SerializedTraversal"});
}
