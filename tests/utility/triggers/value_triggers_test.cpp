#include "utility/triggers/ValueTriggers.h"

#include <gtest/gtest.h>

#include <cmath>

#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

struct ConditionDiary : Object {
  std::string text;
  std::string Take() { return std::exchange(text, ""); }
  void Condition(bool b) { text += b ? "true " : "false "; }
  void Meet() { text += "meet "; }
  void Fail() { text += "fail "; }
  void Change(bool b) { text += b ? "change+ " : "change- "; }
  void NewlyMeet() { text += "newly met "; }
  void NewlyFail() { text += "newly failed "; }
};

template <class T> T* New(TestRuntime& game, ConditionDiary& diary, std::function<void(T&)> setup) {
  return game.Spawn<T>([&](T& trigger) {
    setup(trigger);
    trigger.events.onCondition.template Add<&ConditionDiary::Condition>(&diary);
    trigger.events.onMeet.template Add<&ConditionDiary::Meet>(&diary);
    trigger.events.onFail.template Add<&ConditionDiary::Fail>(&diary);
    trigger.events.onConditionChange.template Add<&ConditionDiary::Change>(&diary);
    trigger.events.onNewlyMeet.template Add<&ConditionDiary::NewlyMeet>(&diary);
    trigger.events.onNewlyFail.template Add<&ConditionDiary::NewlyFail>(&diary);
  });
}

}  // namespace

TEST(ValueTriggers, TellWhetherAValueMeetsAndWhenThatChanges) {
  TestRuntime game;
  ConditionDiary diary;
  auto* zero = New<IntTrigger>(game, diary, [](IntTrigger&) {});
  zero->OnValue(0);
  EXPECT_EQ(diary.Take(), "true meet ");
  zero->OnValue(5);
  EXPECT_EQ(diary.Take(), "false fail change- newly failed ");
  zero->OnValue(5);
  EXPECT_EQ(diary.Take(), "false fail ");

  New<BoolTrigger>(game, diary, [](BoolTrigger& t) { t.requiredValue = true; })->OnValue(true);
  EXPECT_EQ(diary.Take(), "true meet change+ newly met ");
  New<FloatTrigger>(game, diary, [](FloatTrigger& t) { t.requiredValue = t.initValue = NAN; })->OnValue(NAN);
  EXPECT_EQ(diary.Take(), "true meet ");
  New<StringTrigger>(game, diary, [](StringTrigger& t) { t.requiredValue = "open"; })->OnValue("Open");
  EXPECT_EQ(diary.Take(), "false fail ");
}

TEST(NumberCompareTrigger, AsksAnewAboutTheValueBefore) {
  TestRuntime game;
  ConditionDiary diary;
  auto* above = New<NumberCompareTrigger>(game, diary, [](NumberCompareTrigger& t) {
    t.comparison = ComparisonOperator::Greater;
    t.compareAgainst = 5;
  });
  above->OnValue(6);
  EXPECT_EQ(diary.Take(), "true meet change+ newly met ");
  above->compareAgainst = 6;
  above->OnValue(6);
  EXPECT_EQ(diary.Take(), "false fail ");
  above->comparison = static_cast<ComparisonOperator>(3);
  above->OnValue(100);
  EXPECT_EQ(diary.Take(), "false fail ");
}
