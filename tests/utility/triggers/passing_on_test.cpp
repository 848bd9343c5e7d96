#include <gtest/gtest.h>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "tests/TestRuntime.h"
#include "utility/triggers/BitState.h"
#include "utility/triggers/BoolsCombiner.h"
#include "utility/triggers/PatternTrigger.h"
#include "utility/triggers/PositionPassingTrigger.h"
#include "utility/triggers/SimpleTrigger.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

struct Count : Object {
  int count = 0;
  int Take() { return std::exchange(count, 0); }
  void One() { ++count; }
  void Bool(bool) { ++count; }
};

struct Heard : Object {
  std::string text;
  std::string Take() { return std::exchange(text, ""); }
  void Plain() { text += "!"; }
  template <class T> void Of(const T& value) {
    text += TypeOf<T>().ShortName() + Format("={0}", Value(value));
  }
};

}  // namespace

TEST(SimpleTrigger, PassesAValueOnByItsKind) {
  TestRuntime game;
  Heard heard;
  auto* trigger = game.Spawn<SimpleTrigger>([&](SimpleTrigger& t) {
    t.events.onTrigger.Add<&Heard::Plain>(&heard);
    t.events.onInt.Add<&Heard::Of<std::int32_t>>(&heard);
    t.events.onLong.Add<&Heard::Of<std::int64_t>>(&heard);
    t.events.onString.Add<&Heard::Of<std::string>>(&heard);
    t.events.onObject.Add<&Heard::Of<Ref<Object>>>(&heard);
    t.events.onVector2.Add<&Heard::Of<glm::vec2>>(&heard);
  });
  const std::pair<Value, Value> cases[] = {{5, std::int32_t(5)},
                                           {std::int64_t(5), std::int64_t(5)},
                                           {"five", "five"},
                                           {glm::vec2(5, 6), glm::vec2(5, 6)},
                                           {trigger, trigger}};
  for (const bool withDefault : {false, true}) {
    trigger->triggerDefaultOnAnyValue = withDefault;
    for (const auto& [value, same] : cases) {
      trigger->Trigger_Auto(value);
      const std::string text = heard.Take();
      EXPECT_NE(text.find("=" + same.ToString()), std::string::npos);
      EXPECT_EQ(text.ends_with("!"), withDefault);
    }
    for (const Value& other : {Value(), Value(UpdateType::Late), Value(Value::List())}) {
      trigger->Trigger_Auto(other);
      EXPECT_EQ(heard.Take(), "!");
    }
  }
}

TEST(PatternTrigger, FiresWhenTheLastNumbersAreItsPattern) {
  const struct {
    const char* pattern;
    std::vector<int> fed;
    std::vector<int> fires;  // at which of them
  } cases[] = {
      {" 1, 2,, 3 ", {5, 1, 2, 3, 2, 3, 1, 2, 1, 2, 3}, {3, 10}},
      {"7,7", {7, 7, 7, 7}, {1, 3}},
      {"", {4, 5}, {0, 1}},
      {"1, two", {1, 2}, {}},
      {"99999999999", {1}, {}},
  };
  for (const auto& one : cases) {
    TestRuntime game;
    Count count;
    auto* trigger = game.Spawn<PatternTrigger>([&](PatternTrigger& t) {
      t.pattern = one.pattern;
      t.onTriggered.Add<&Count::One>(&count);
    });
    std::vector<int> fires;
    for (std::size_t i = 0; i < one.fed.size(); ++i) {
      trigger->Feed(one.fed[i]);
      if (count.Take()) fires.push_back(static_cast<int>(i));
    }
    EXPECT_EQ(fires, one.fires);
    EXPECT_EQ(game.HasLogged("no pattern"), !trigger->Pattern());
  }
}

TEST(PositionPassingTrigger, TellsOnceOfWhoPassesNearBy) {
  for (const float aside : {0.5f, 2.0f}) {
    TestRuntime game;
    Count count;
    SceneObject* truck = Spawn("truck");
    game.Spawn<PositionPassingTrigger>([&](PositionPassingTrigger& t) {
      t.SetReference(truck);
      t.onPassing.Add<&Count::One>(&count);
    });
    for (float x = -3; x < 3; x += 0.3f) {
      truck->SetPosition({x, 0, aside});
      game.Step(0.1f);
    }
    game.Run(1);
    EXPECT_EQ(count.count, aside < 1 ? 1 : 0);
  }
}

TEST(BoolsCombiner, CombinesWhatIsTrueOrFalse) {
  TestRuntime game;
  Count count;
  SceneObject* on = Spawn("on");
  const auto target = [](Object* object, const char* path) {
    DataArchitecture::ReflectionTarget made;
    made.target = object;
    made.path = {path};
    return made;
  };
  auto* combiner = game.Spawn<BoolsCombiner>([&](BoolsCombiner& c) {
    c.combineOnEnable = c.defaultValue = true;
    c.combine = LogicOperatorType::XOR;
    c.onCombine.Add<&Count::Bool>(&count);
    c.targets = {target(on, "layer")};
  });
  EXPECT_EQ(count.count, 1);
  EXPECT_TRUE(combiner->IsTrue());
  combiner->targets.insert(combiner->targets.end(), 3, target(on, "active"));
  EXPECT_TRUE(combiner->IsTrue());
  combiner->targets.pop_back();
  EXPECT_FALSE(combiner->IsTrue());
}

TEST(BitState, CountsItsFlagsAround) {
  BitState bits;
  bits.Set(33);
  bits.Set(31);
  EXPECT_TRUE(bits.IsSet(1) && bits.IsSet(-1) && !bits.IsSet(0));
  bits.Clear(1);
  EXPECT_EQ(bits.states, 1u << 31);
}
