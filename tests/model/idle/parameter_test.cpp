/*
 * Checks the graph of parameters and evaluators: what each evaluator makes of its inputs, how a
 * change travels to the nodes that depend on it, and what happens when nodes are rewired, joined
 * in a loop or destroyed. Values are worked out when read, while a change marks dependent nodes as
 * stale and tells their listeners. Most tests build a few nodes, read a value once so that it
 * could be remembered, change something further down and read again.
 */
#include <gtest/gtest.h>

#include <limits>

#include "model/idle/AbstractEvaluator.h"
#include "model/idle/BridgeParameter.h"
#include "model/idle/TwoParamsEvaluator.h"
#include "tests/TestRuntime.h"

using namespace Corvane::Idle;
using engine::Make;

namespace {

// Notes the names of the nodes that report a change. If read is set, it also reads that node
// during the call, which would catch a value that is only partly updated.
struct NodeEar : engine::Object {
  std::vector<std::string> heard;
  IParameter* read = nullptr;
  std::vector<double> seen;
  void Hear(IParameter& node) {
    heard.push_back(node.Name());
    if (read) seen.push_back(read->Value());
  }
};

template <class E> double Over(std::initializer_list<double> values) {
  E evaluator("e");
  // Add takes bare pointers, so this list keeps the inputs alive until the value has been read.
  std::vector<std::shared_ptr<Parameter>> inputs;
  for (const double value : values) {
    inputs.push_back(Make<Parameter>("p", value));
    evaluator.Add(inputs.back().get());
  }
  return evaluator.Value();
}

}  // namespace

TEST(Evaluators, CombineTheirInputs) {
  EXPECT_EQ(Over<SumEvaluator>({}), 0);
  EXPECT_EQ(Over<SumEvaluator>({1, 2, 4}), 7);
  EXPECT_EQ(Over<OneSumEvaluator>({2}), 3);
  EXPECT_EQ(Over<ProductEvaluator>({}), 1);
  EXPECT_EQ(Over<ProductEvaluator>({2, 3}), 6);
  EXPECT_EQ(Over<AdaptProductEvaluator>({}), 1);
  EXPECT_EQ(Over<AdaptProductEvaluator>({1.5, 2, 0.5}), 2.5);
  // Without inputs this one gives 1, though with inputs it gives their plain sum.
  EXPECT_EQ(Over<SumStackEvaluator>({}), 1);
  EXPECT_EQ(Over<SumStackEvaluator>({2, 3}), 5);
  EXPECT_EQ(Over<SumInversedEvaluator>({}), 0);
  // The inputs are inverted before they are added: 1/2 + 1/4 = 0.75.
  EXPECT_EQ(Over<SumInversedEvaluator>({2, 4}), 0.75);
  // The lowest double is the neutral start for a maximum, since any input replaces it; the minimum
  // starts from the largest in the same way.
  EXPECT_EQ(Over<MaxEvaluator>({}), std::numeric_limits<double>::lowest());
  EXPECT_EQ(Over<MaxEvaluator>({-3, -7}), -3);
  EXPECT_EQ(Over<MinEvaluator>({}), std::numeric_limits<double>::max());
  EXPECT_EQ(Over<MinEvaluator>({-3, 7}), -3);
  EXPECT_EQ(Over<AverageEvaluator>({}), 0);
  EXPECT_EQ(Over<AverageEvaluator>({0, 2, 4}), 2);
  // Zeros are left out of the count as well as the sum: (2 + 4) / 2 = 3. With nothing left to
  // count, the result is 0 and not a division by zero.
  EXPECT_EQ(Over<NonZeroAverageEvaluator>({0, 2, 4}), 3);
  EXPECT_EQ(Over<NonZeroAverageEvaluator>({0, 0}), 0);
}

TEST(FirstNonZeroEvaluator, KeepsWhatItWasWhileAllAreZero) {
  TestRuntime game;
  Parameter a("a", 7), b("b", 3);
  FirstNonZeroEvaluator first("first");
  first.Add(&a);
  first.Add(&b);
  EXPECT_EQ(double(first.Value()), 7);
  a.SetValue(0);
  EXPECT_EQ(double(first.Value()), 3);
  b.SetValue(0);
  // Both inputs are zero now, so the 3 found last is kept. An evaluator that has never seen
  // another value gives 0.
  EXPECT_EQ(double(first.Value()), 3);
  EXPECT_EQ(Over<FirstNonZeroEvaluator>({0, 0}), 0);
}

TEST(Graph, TellsListenersInOrderOnceEverythingIsStale) {
  TestRuntime game;
  Parameter leaf("leaf", 2);
  SumEvaluator left("left"), right("right");
  ProductEvaluator top("top");
  left.Add(&leaf);
  right.Add(&leaf);
  top.Add(&left);
  top.Add(&right);
  EXPECT_EQ(double(top.Value()), 4);
  NodeEar ear;
  ear.read = &top;
  leaf.Changed.Add<&NodeEar::Hear>(&ear);
  top.Changed.Add<&NodeEar::Hear>(&ear);
  leaf.SetValue(3);
  // The change reaches top by way of left and again by way of right, so it is heard twice. The
  // leaf's own listener was added after the links and comes last.
  EXPECT_EQ(ear.heard, (std::vector<std::string>{"top", "top", "leaf"})) << "the links were there first";
  // Had right still been stale when the first call read top, the value would have been 3 * 2 = 6.
  EXPECT_EQ(ear.seen, (std::vector<double>{9, 9, 9})) << "no half-updated number is ever seen";
  ear.heard.clear();
  leaf.SetValue(3);
  EXPECT_EQ(ear.heard.size(), 3u) << "setting the same value tells as well";
  top.Changed.Remove<&NodeEar::Hear>(&ear);
  leaf.Changed.Remove<&NodeEar::Hear>(&ear);
  leaf.SetValue(5);
  // The ear is removed and hears nothing more, but the links between the nodes still work: 5 * 5 =
  // 25.
  EXPECT_EQ(ear.heard.size(), 3u);
  EXPECT_EQ(double(top.Value()), 25);
}

TEST(Graph, WorksOutAnewWhatWasRewired) {
  TestRuntime game;
  Parameter a("a", 5), b("b", 8);
  BridgeParameter bridge("bridge", 1);
  SumEvaluator sum("sum");
  sum.Add(&bridge);
  EXPECT_EQ(double(sum.Value()), 1);
  bridge.Connect(&a);
  EXPECT_EQ(double(sum.Value()), 5);
  bridge.SetSource(&b);
  // The bridge has left this source, so the 100 must not reach the sum.
  a.SetValue(100);
  EXPECT_EQ(double(sum.Value()), 8);
  bridge.SetValue(3);
  // While a source is connected, its value counts and not the 3 just set on the bridge.
  EXPECT_EQ(double(bridge.Value()), 8);
  DivEvaluator half("half", &sum, nullptr);
  EXPECT_THROW(half.Value(), std::logic_error);
  half.SetB(&b);
  // The sum still follows the bridge to b, so this is 8 / 8.
  EXPECT_EQ(double(half.Value()), 1);
  SumEvaluator after("after");
  after.Add(&half);
  EXPECT_EQ(double(after.Value()), 1);
  half.SetA(&a);
  // 100 / 8 = 12.5: replacing an input has to make nodes further up stale too, and not just the
  // one rewired.
  EXPECT_EQ(double(after.Value()), 12.5);
}

TEST(Graph, RefusesToBiteItsTail) {
  TestRuntime game;
  SumEvaluator a("a"), b("b");
  BridgeParameter bridge("bridge", 4);
  a.Add(&b);
  b.Add(&bridge);
  // a reads b and b reads the bridge, so this source would close a loop. It is refused with one
  // log entry, and the bridge keeps its own 4.
  bridge.SetSource(&a);
  EXPECT_EQ(bridge.Source(), nullptr);
  EXPECT_EQ(game.log.size(), 1u);
  EXPECT_EQ(double(a.Value()), 4);
  a.Add(&b);
  EXPECT_TRUE(game.HasLogged("already contains"));
}

TEST(Graph, SurvivesTheEndOfAnyNode) {
  TestRuntime game;
  auto leaf = Make<Parameter>("leaf", 2);
  auto sum = Make<SumEvaluator>("sum");
  // The leaf serves as condition and as second choice, so its end must clear both places.
  TernaryEvaluator choice("choice", leaf.get(), sum.get(), leaf.get());
  sum->Add(leaf.get());
  EXPECT_EQ(double(choice.Value()), 2);
  leaf.reset();
  // The sum drops the input that has gone and is worked out anew, as if it were empty.
  EXPECT_EQ(double(sum->Value()), 0);
  EXPECT_EQ(choice.Condition(), nullptr);
  EXPECT_EQ(choice.B(), nullptr);
  sum.reset();
  EXPECT_EQ(choice.A(), nullptr);
}

TEST(Leaves, KeepTheirRules) {
  TestRuntime game;
  BoundParameter bound("bound", 5, 2);
  bound.SetValue(9);
  EXPECT_EQ(double(bound.Value()), 5);
  ConstantParameter constant("constant", 3);
  NodeEar ear;
  constant.Changed.Set<&NodeEar::Hear>(&ear);
  constant.SetValue(4);
  EXPECT_EQ(double(constant.Value()), 3);
  // The value is refused, yet the listener is still told once.
  EXPECT_EQ(ear.heard.size(), 1u);
  EXPECT_TRUE(game.HasLogged("Cannot change value of Corvane.Idle.ConstantParameter"));
  ClampedParameter clamped("clamped", nullptr, 2, 6);
  // Without a source the lower limit is given; with a source of 9 the upper limit, 6, cuts it off.
  EXPECT_EQ(double(clamped.Value()), 2);
  Parameter source("source", 9);
  clamped.SetSource(&source);
  EXPECT_EQ(double(clamped.Value()), 6);
  clamped.SetValue(4);
  // Setting the clamped node writes through to its source.
  EXPECT_EQ(double(source.Value()), 4);
  Parameter condition("condition", 0.00001), one("one", 1), two("two", 2);
  TernaryEvaluator ternary("ternary", &condition, &one, &two);
  // A condition of 0.00001 counts as zero and picks the second choice, while 0.0001 is enough for
  // the first.
  EXPECT_EQ(double(ternary.Value()), 2);
  condition.SetValue(0.0001);
  EXPECT_EQ(double(ternary.Value()), 1);
  SumEvaluator sum("sum");
  sum.SetValue(3);
  EXPECT_TRUE(game.HasLogged("Setting value for Evaluator is not allowed"));
  EXPECT_EQ(sum.Description(), "sum (Corvane.Idle.SumEvaluator)");
}
