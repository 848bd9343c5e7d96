#include "utility/values/Comparison.h"

#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "tests/Ear.h"
#include "tests/TestRuntime.h"

using namespace ElbrinExtra::DataArchitecture;
using ElbrinExtra::ComparisonOperator;

TEST(Comparison, TellsWhenItsResultIsAnotherOne) {
  TestRuntime game;
  Ear ear;
  Comparison comparison;
  comparison.a = 2;
  comparison.b = 1;
  EXPECT_FALSE(comparison.IsTrue()) << "no relation";
  comparison.SetRelation(ComparisonOperator::Greater);
  comparison.OnResultChanged.Add<&Ear::Hear>(&ear);
  EXPECT_TRUE(comparison.IsTrue());
  comparison.SetA(0);
  EXPECT_EQ(ear.heard, 1);
  EXPECT_FALSE(comparison.IsTrue());
  comparison.SetA(0.5);
  comparison.SetB(1);
  EXPECT_EQ(ear.heard, 1);
}

TEST(ValueComparison, FollowsWhatGivesItsNumbers) {
  TestRuntime game;
  Ear ear;
  ValueComparison<MonoIntValueWrapper, ScriptableFloatValueWrapper> comparison;
  comparison.relation = ComparisonOperator::GEqual;
  comparison.OnResultChanged.Add<&Ear::Hear>(&ear);
  comparison.Setup();
  EXPECT_TRUE(comparison.IsTrue()) << "0 and 0, from nobody";
  auto* logs = game.Spawn<MonoInt>();
  comparison.a->data = logs;
  comparison.b->data = engine::Content::Current().Make<ScriptableFloat>();
  comparison.b->data->SetValue(5);
  comparison.Setup();
  comparison.Setup();
  EXPECT_EQ(ear.heard, 3);
  EXPECT_FALSE(comparison.IsTrue());
  logs->SetValue(5);
  EXPECT_EQ(ear.heard, 4);
  EXPECT_TRUE(comparison.IsTrue());
  comparison.SetA(-1);
  EXPECT_TRUE(comparison.IsTrue()) << "only its givers set its numbers";
  logs->OnGivingValueChanged(1);
  comparison.b->useConstant = true;
  comparison.b->data->SetValue(9);
  EXPECT_EQ(ear.heard, 4) << "neither another number nor one that is not used";
  comparison.CleanUp();
  logs->SetValue(1);
  EXPECT_EQ(ear.heard, 4);
}
