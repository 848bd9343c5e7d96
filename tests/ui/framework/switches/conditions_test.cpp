#include <gtest/gtest.h>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/LayoutElement.h"
#include "engine/content/Content.h"
#include "tests/TestRuntime.h"
#include "ui/framework/AuthoredValueTriggers.h"
#include "ui/framework/switches/ConditionTrigger.h"
#include "ui/framework/switches/UIValueTrigger.h"
#include "ui/framework/switches/Visibility.h"

using namespace Corvane;

namespace {

struct ConditionEar : engine::Object {
  std::vector<bool> heard;
  std::vector<std::pair<int, double>> values;
  void Hear(bool value) { heard.push_back(value); }
  void Value(int category, double value) { values.emplace_back(category, value); }
  std::vector<bool> Take() { return std::exchange(heard, {}); }
};

struct Conditions : testing::Test {
  TestRuntime game;
  ConditionEar ear;
  ScriptableValueTrigger* levels = Trigger({{"level", 0}, {"stars", 0}});

  ScriptableValueTrigger* Trigger(std::vector<AuthoredValue> values) {
    return engine::Content::Current().Make<ScriptableValueTrigger>(
        [&](ScriptableValueTrigger& one) { one.values = std::move(values); });
  }
  /// Holds from level 3 on.
  void WaitForLevel(CompoundConditions& conditions) {
    conditions.conditions = {
        engine::Make<ValueCondition>(levels, 0, ValueOperator{ValueOperator::Operator::GEqual, 3})};
  }
  void SetLevel(double level) {
    levels->values[0].value = level;
    levels->ChangeAll();
  }
};

}  // namespace

TEST_F(Conditions, TriggerAnEventUntilTheyHold) {
  for (const bool ignoreWhenMeets : {true, false}) {
    SetLevel(0);
    auto* trigger = game.Spawn<ConditionTrigger>([&](ConditionTrigger& one) {
      one.ignoreWhenMeets = ignoreWhenMeets;
      one.trigger.Add<&ConditionEar::Hear>(&ear);
      WaitForLevel(*one.condition);
    });
    EXPECT_EQ(ear.Take(), std::vector{false});
    SetLevel(3);
    EXPECT_EQ(ear.Take(), std::vector{true});
    SetLevel(1);
    EXPECT_EQ(ear.Take(), ignoreWhenMeets ? std::vector<bool>() : std::vector{false});
    trigger->SetEnabled(false);
    SetLevel(4);
    EXPECT_EQ(ear.Take(), std::vector<bool>());
    trigger->SetEnabled(true);
    EXPECT_EQ(ear.Take(), std::vector{true});
  }
}

TEST_F(Conditions, DecideWhatIsSeen) {
  auto* object = engine::Spawn("test");
  auto* group = object->Add<engine::CanvasGroup>();
  auto* element = object->Add<engine::LayoutElement>();
  object->Add<Visibility>([&](Visibility& one) {
    WaitForLevel(*one.conditions);
    one.onApplied.Add<&ConditionEar::Hear>(&ear);
  });
  for (const bool isSeen : {false, true, false}) {
    SetLevel(isSeen ? 3 : 2);
    EXPECT_EQ(group->Alpha(), isSeen ? 1 : 0);
    EXPECT_EQ(group->Interactable(), isSeen);
    EXPECT_EQ(group->BlocksHits(), isSeen);
    EXPECT_EQ(element->IgnoresLayout(), !isSeen);
    EXPECT_EQ(ear.Take().back(), isSeen);
  }
  game.Spawn<Visibility>([this](Visibility& one) {
    one.conditions->mode = CompoundConditions::EvaluationMode::Any;
    one.onApplied.Add<&ConditionEar::Hear>(&ear);
  });
  EXPECT_EQ(ear.Take(), std::vector{true}) << "it waits for nothing";
}

TEST_F(Conditions, ChooseAmongTheCategoriesOfSeveralTriggers) {
  auto* stock = Trigger({{"logs", 7}});
  auto* all = game.Spawn<UIValueTrigger>([&](UIValueTrigger& one) {
    for (const auto& [trigger, prefix] : {std::pair{levels, "a"}, std::pair{stock, "b"}}) {
      one.providers.push_back(engine::Make<UIValueTrigger::Provider>());
      one.providers.back()->provider = trigger;
      one.providers.back()->prefix = prefix;
    }
  });
  all->ValueChanged.Add<&ConditionEar::Value>(&ear);
  EXPECT_EQ(all->CategoryNames(), (std::vector<std::string>{"a-level", "a-stars", "b-logs"}));
  EXPECT_EQ(all->GetCategoryValue(2), 7);
  EXPECT_EQ(all->GetCategoryValue(3), 0);
  stock->ChangeAll();
  EXPECT_EQ(ear.values, (std::vector{std::pair{2, 7.0}}));
}
