#include <gtest/gtest.h>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"
#include "ui/framework/Aggregator.h"
#include "ui/framework/AuthoredValueTriggers.h"
#include "ui/framework/BindingTools.h"
#include "ui/framework/GameObjectActivator.h"

using namespace engine;

namespace method_trigger_test {

struct Bell : Component {
  DESCRIBED(Bell, engine::Component)
  int rings = 0;
  std::string tone;
  void Ring() { ++rings; }
  void RingTimes(std::int32_t times) { rings += times; }
};
DESCRIBE(Bell) {
  type.Field<&Bell::rings>("rings");
  type.Field<&Bell::tone>("tone");
  type.Method<&Bell::Ring>("Ring");
  type.Method<&Bell::RingTimes>("RingTimes");
}

struct Heard : Object {
  std::vector<std::pair<int, double>> values;
  void Value(int category, double value) { values.emplace_back(category, value); }
};

}  // namespace method_trigger_test

using namespace method_trigger_test;

TEST(Aggregator, SumsOneKindOfNumber) {
  TestRuntime game;
  auto* aggregator = game.Spawn<Corvane::Aggregator>();
  aggregator->Sum({1, 2.5, 3});
  aggregator->Sum({0.5f, 2.5, 1.0f});
  aggregator->Sum({2.5, "3"});
  aggregator->Sum({"3"});
  EXPECT_EQ(game.log, (std::vector<std::string>{"SUM(int) = 4", "SUM(float) = 1.5", "SUM(double) = 2.5",
                                                "Data Failed"}));
}

TEST(GameObjectActivator, CallsWhenItComesToBeSeen) {
  TestRuntime game;
  auto* bell = game.Spawn<Bell>();
  const auto ringsWith = [&](const char* method) {
    auto* activator = game.Spawn<ElbrinExtra::GameObjectActivator>([&](ElbrinExtra::GameObjectActivator& a) {
      a.activeTrigger.target = bell;
      a.activeTrigger.method = method;
    });
    bell->rings = 0;
    for (const bool active : {true, true, false, true}) {
      activator->Activate(active);
      EXPECT_EQ(activator->Owner().ActiveSelf(), active);
    }
    return bell->rings;
  };
  EXPECT_EQ(ringsWith("Ring"), 2);
  EXPECT_EQ(ringsWith("RingTimes"), 0);
  EXPECT_EQ(ringsWith("Sing"), 0);
  Corvane::MethodTrigger().Trigger();
}

TEST(AuthoredValueTriggers, OfferTheirValuesByCategory) {
  TestRuntime game;
  Heard heard;
  const std::vector<AuthoredValue> values{{"b", 1}, {"a", 2}, {"b", 3}};
  ManualValueTrigger manual;
  manual.values = values;
  manual.ValueChanged.Add<&Heard::Value>(&heard);
  EXPECT_EQ(manual.CategoryNames(), (std::vector<std::string>{"a", "b"}));
  EXPECT_EQ(manual.GetCategoryValue(1), 1);
  EXPECT_EQ(manual.GetCategoryValue(2), -1);
  EXPECT_EQ(manual.GetCategoryValue(-1), -1);
  EXPECT_EQ(manual.GetDescription(1, 1.5), "Category 1: 1.5");
  manual.TriggerAll();
  EXPECT_EQ(heard.values, (std::vector<std::pair<int, double>>{{0, 2}, {1, 1}}));

  ScriptableValueTrigger scriptable;
  scriptable.values = values;
  EXPECT_EQ(scriptable.CategoryNames().size(), 3u);
  EXPECT_EQ(scriptable.GetCategoryValue(2), 3);
  EXPECT_EQ(scriptable.GetCategoryValue(-1), 0);
}

TEST(BindingTools, MeasureHowLongAnObjectTakes) {
  TestRuntime game;
  SceneObject& page = *Spawn("page");
  for (SceneObject* target : {&page, static_cast<SceneObject*>(nullptr)}) {
    game.Spawn<Corvane::DataBinderHelper>([&](Corvane::DataBinderHelper& helper) {
      helper.lateBindTest = true;
      helper.target = target;
    });
    ASSERT_EQ(game.log.size(), 2u);
    EXPECT_TRUE(game.HasLogged("no help took") && game.HasLogged("with help took"));
    game.log.clear();
  }
}

TEST(BindingTools, CopyMembersAndFindBinders) {
  TestRuntime game;
  auto *from = game.Spawn<Bell>(), *to = game.Spawn<Bell>(), *other = game.Spawn<Bell>();
  from->tone = "high";
  from->rings = 4;
  game.Spawn<Corvane::DataExchanger>([&](Corvane::DataExchanger& e) {
        e.src = {from, "tone"};
        e.dst = {to, "tone"};
      })
      ->Exchange();
  EXPECT_EQ(to->tone, "high");
  game.Spawn<Corvane::DataMatcher>([&](Corvane::DataMatcher& m) {
        m.src = {from, "rings"};
        m.dsts = {to, nullptr, other};
      })
      ->MatchAll();
  EXPECT_EQ(to->rings + other->rings, 8);

  const struct {
    const char* path;
    bool exact;
    std::vector<std::string> names;
    bool isFound;
  } cases[] = {{"Data.Name", false, {"data", "NAME"}, true},
               {"Data.Name", false, {"Name"}, true},
               {"Data.Name", true, {"Name", "Data", "Extra"}, true},
               {"Data.Name", true, {"Name"}, false},
               {"Data/Size", false, {"Name"}, false}};
  for (const auto& one : cases) {
    auto* finder = game.Spawn<Corvane::DataBinderFinder>([&](Corvane::DataBinderFinder& f) {
      f.path = one.path;
      f.exactPath = one.exact;
      f.target = to;
    });
    Spawn("view", &finder->Owner())->Add<Corvane::DataBinder>([&](Corvane::DataBinder& b) {
      b.targets.resize(1);
      b.targets[0].paths = one.names;
      b.targets[0].target = {one.isFound ? to : other, "tone"};
    });
    for (const auto find :
         {&Corvane::DataBinderFinder::FindByPath, &Corvane::DataBinderFinder::FindByTarget}) {
      game.log.clear();
      (finder->*find)();
      EXPECT_EQ(game.HasLogged("DataBinder"), one.isFound) << one.path;
    }
  }
}
