#include <gtest/gtest.h>

#include "engine/reflect/Describe.h"
#include "engine/render/MeshRenderer.h"
#include "tests/TestRuntime.h"
#include "ui/framework/switches/PropertyBlockSetter.h"
#include "ui/framework/switches/SimpleBranch.h"
#include "ui/framework/switches/StateSwitcher.h"
#include "ui/framework/switches/Switcher.h"
#include "ui/framework/switches/Tweener.h"

using namespace Corvane;

namespace switches_test {

struct Sign : engine::Component {
  DESCRIBED(Sign, engine::Component)
  std::string text;
  bool isOpen = false;
  std::int32_t number = 0;
  glm::vec2 place{0};
  std::vector<float> steps;
  void Step(float value) { steps.push_back(value); }
};
DESCRIBE(Sign) {
  type.Field<&Sign::text>("text");
  type.Field<&Sign::isOpen>("isOpen");
  type.Field<&Sign::number>("number");
  type.Field<&Sign::place>("place");
  type.Method<&Sign::Step>("Step");
}

ConstantBinder Write(Sign* sign, const char* text) { return {BindingData(text), {}, {sign, "text"}}; }

}  // namespace switches_test

using namespace switches_test;

TEST(StateSwitcher, WritesTheConstantsOfAState) {
  TestRuntime game;
  auto *sign = game.Spawn<Sign>(), *other = game.Spawn<Sign>();
  auto* switcher = game.Spawn<StateSwitcher>([&](StateSwitcher& one) {
    one.states.resize(2);
    one.states[0].bindings = {Write(sign, "locked")};
    one.states[1].bindings = {Write(sign, "open")};
  });
  switcher->Switch(1);
  EXPECT_EQ(sign->text, "open");
  switcher->Switch(0);
  switcher->Switch(2);
  switcher->Switch(-1);
  EXPECT_EQ(sign->text, "locked");
  EXPECT_TRUE(game.HasLogged("No state 2") && game.HasLogged("No state -1"));
  switcher->states[0].bindings[0] = Write(other, "locked");
  switcher->states[0].ForceApply();
  EXPECT_EQ(other->text, "locked");
}

TEST(Switcher, HasALookForOnAndOneForOff) {
  TestRuntime game;
  auto* sign = game.Spawn<Sign>();
  auto* switcher = game.Spawn<Switcher>([&](Switcher& one) {
    one.bindOnEnable = true;
    one.onStates = {Write(sign, "on")};
    one.offStates = {Write(sign, "off")};
  });
  EXPECT_EQ(sign->text, "on");
  switcher->Switch(false);
  EXPECT_EQ(sign->text, "off");
}

TEST(Toggler, FlipsAMember) {
  TestRuntime game;
  auto* sign = game.Spawn<Sign>();
  struct Ear : engine::Object {
    Sign* sign;
    void Hear(bool value) { sign->isOpen = value; }
  } ear;
  ear.sign = sign;
  auto* toggler = game.Spawn<Toggler>([&](Toggler& one) {
    one.getter = {sign, "isOpen"};
    one.setter.Add<&Ear::Hear>(&ear);
  });
  toggler->Flip();
  EXPECT_TRUE(sign->isOpen);
  toggler->Flip();
  EXPECT_FALSE(sign->isOpen);
  toggler->Toggle(true);
  EXPECT_TRUE(sign->isOpen);
  game.Spawn<Toggler>()->Flip();
  EXPECT_TRUE(game.HasLogged("is no bool"));
}

TEST(SimpleBranch, ChoosesBetweenTwoTexts) {
  TestRuntime game;
  auto* sign = game.Spawn<Sign>();
  auto* branch = game.Spawn<SimpleBranch>([&](SimpleBranch& one) {
    one.condition = {sign, "isOpen"};
    one.target = {sign, "text"};
    one.text = "open";
    one.defaultText = "closed";
  });
  branch->Bind();
  EXPECT_EQ(sign->text, "closed");
  branch->SetDefaultText("back soon");
  EXPECT_EQ(sign->text, "back soon");
  sign->isOpen = true;
  branch->Bind();
  EXPECT_EQ(sign->text, "open");
  branch->SetText("come in");
  EXPECT_EQ(sign->text, "come in");
}

namespace {

struct TweenerTest : testing::Test {
  TestRuntime game;
  Sign* sign = game.Spawn<Sign>();
  Tweener* tweener = game.Spawn<Tweener>([this](Tweener& one) {
    one.startValue = {PrimitiveData::Type::Float, 2};
    one.endValue = {PrimitiveData::Type::Float, 4};
    one.duration = 1;
    one.ease = engine::Ease::Linear;
    one.target = {sign, "Step"};
  });
};

}  // namespace

TEST_F(TweenerTest, GoesFromOneValueToAnother) {
  const struct {
    bool from, relative;
    float first, last;
  } cases[] = {{false, false, 2, 4}, {false, true, 2, 6}, {true, false, 4, 2}, {true, true, 6, 2}};
  for (const auto& one : cases) {
    sign->steps.clear();
    tweener->from = one.from;
    tweener->relative = one.relative;
    tweener->Run();
    game.Run(1.5);
    EXPECT_NEAR(sign->steps.front(), one.first, 0.5f);
    EXPECT_EQ(sign->steps.back(), one.last);
    EXPECT_GT(sign->steps.size(), 8u);
  }
}

TEST_F(TweenerTest, WritesTheTypeOfItsEnd) {
  tweener->target = {sign, "number"};
  tweener->endValue.type = PrimitiveData::Type::Int;
  tweener->Run();
  game.Run(0.7);
  EXPECT_EQ(sign->number, 3);
  tweener->target = {sign, "place"};
  tweener->endValue = {PrimitiveData::Type::Vector2, 0, {3, 4, 0, 0}};
  tweener->Run();
  game.Run(1.2);
  EXPECT_EQ(sign->place, glm::vec2(3, 4));
  tweener->endValue.type = PrimitiveData::Type::Bool;
  tweener->Run();
  EXPECT_TRUE(game.HasLogged("No tween created"));
}

TEST_F(TweenerTest, PausesWhatPlaysWhenItResumes) {
  const auto moves = [this] {
    sign->steps.clear();
    game.Run(0.2);
    return !sign->steps.empty();
  };
  tweener->pauseOnDisable = true;
  tweener->Run();
  EXPECT_TRUE(moves());
  tweener->Resume();
  EXPECT_FALSE(moves());
  tweener->Resume();
  EXPECT_TRUE(moves());
  tweener->SetEnabled(false);
  EXPECT_FALSE(moves());
  tweener->Restart();
  tweener->Resume();
  tweener->Stop();
  EXPECT_FALSE(moves());
}

TEST(PropertyBlockSetter, GivesARendererItsValues) {
  TestRuntime game;
  auto* renderer = game.Spawn<engine::MeshRenderer>();
  const auto value = [](BindingData::Kind kind, const char* text) {
    BindingData data(text);
    data.kind = kind;
    return data;
  };
  auto* setter = renderer->Owner().Add<PropertyBlockSetter>([&](PropertyBlockSetter& one) {
    one.clearOnDisable = true;
    one.values = {{"_Label", value(BindingData::Kind::Text, "x")},
                  {"", value(BindingData::Kind::Float, "1")},
                  {"_Blend", value(BindingData::Kind::Float, "0.5")},
                  {"_Color", value(BindingData::Kind::Color, "1|0|0|1")}};
  });
  EXPECT_TRUE(game.HasLogged("Text not supported"));
  EXPECT_EQ(renderer->Properties().GetFloat("_Blend"), 0.5f);
  EXPECT_EQ(renderer->Properties().GetColor("_Color"), (engine::Color{1, 0, 0, 1}));
  setter->SetEnabled(false);
  EXPECT_TRUE(renderer->Properties().IsEmpty());
}
