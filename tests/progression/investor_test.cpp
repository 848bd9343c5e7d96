#include "app/world/WorldVisual.h"
#include "engine/reflect/Describe.h"
#include "motion/actions/ASDelay.h"
#include "motion/actions/ActionSequence.h"
#include "progression/RVVipInvestorEmoji.h"
#include "progression/RVVipInvestorRunner.h"
#include "progression/RVVipInvestorTransport.h"
#include "progression/RewardManager.h"
#include "tests/app/world/TestUniverse.h"

#include <gtest/gtest.h>

using namespace ElbrinExtra::ActionSequence;
using StepType = RVVipInvestorStep::StepType;

namespace {

/// An investor whose steps are waits of a second.
struct Visit : testing::Test {
  Visit() {
    engine::Content& content = engine::Content::Current();
    offer = content.Make<IntervalReward>();
    auto* rewards = content.Make<RewardManager>();
    rewards->vipInvestor = offer;
    game.main->rewardManager = rewards;
    game.Start();
    engine::SceneObject* root = engine::Spawn("world", nullptr, false);
    root->Add<WorldVisual>([this](WorldVisual& one) { one.data = game.main; });
    engine::SceneObject* owner = engine::Spawn("investor", root);
    for (const StepType type : {StepType::Drive, StepType::Walk, StepType::Wait}) {
      for (const bool in : {true, false}) AddStep(*owner, type, in);
    }
    engine::SceneObject* face = engine::Spawn("face", owner);
    runner = owner->Add<RVVipInvestorRunner>([&](RVVipInvestorRunner& one) {
      one.transport = engine::Spawn("car", owner)->Add<RVVipInvestorTransport>();
      one.emoji = face->Add<RVVipInvestorEmoji>([face](RVVipInvestorEmoji& emoji) {
        emoji.root = face;
        emoji.good = engine::Spawn("good", face);
        emoji.bad = engine::Spawn("bad", face);
      });
    });
    root->SetActive(true);
  }
  static void AddStep(engine::SceneObject& owner, StepType type, bool in) {
    engine::SceneObject* object = engine::Spawn("step", &owner, false);
    object->Add<RVVipInvestorStep>([&](RVVipInvestorStep& step) {
      step.type = type;
      step.goIn = in;
    });
    auto* wait = object->Add<ASDelay>([](ASDelay& one) { one.time = 1; });
    object->Add<ActionSequence>([wait](ActionSequence& one) {
      one.beginOnStart = one.loop = false;
      one.actions = {wait};
    });
    object->SetActive(true);
  }
  int Step() const { return runner->CurrentStepType() ? static_cast<int>(*runner->CurrentStepType()) : 0; }

  TestUniverse game;
  IntervalReward* offer;
  RVVipInvestorRunner* runner;
};

}  // namespace

TEST_F(Visit, BringsTheInvestorAndTakesHimHome) {
  game.Run(1);
  EXPECT_EQ(Step(), 0);
  offer->Avail();
  game.Run(0.5);
  EXPECT_EQ(Step(), 11);
  game.Run(1.2);
  EXPECT_EQ(Step(), 21);
  game.Run(3);
  EXPECT_EQ(Step(), 0);
  EXPECT_TRUE(runner->IsFullyIn());

  runner->ToggleCar(true);
  offer->Consume();
  EXPECT_EQ(Step(), 31);
  EXPECT_TRUE(runner->emoji->root->ActiveSelf() && runner->emoji->good->ActiveSelf());
  game.Run(4);
  EXPECT_EQ(Step(), 0);
  EXPECT_FALSE(runner->IsFullyIn());
}

TEST_F(Visit, TurnsBackWhereHeIs) {
  offer->Avail();
  game.Run(1.5);
  EXPECT_EQ(Step(), 21);
  offer->Reject();
  EXPECT_EQ(Step(), 21);
  EXPECT_FALSE(runner->IsPositiveEmotion());
  game.Run(1.2);
  EXPECT_EQ(Step(), 11) << "on his way out";
  offer->Avail();
  EXPECT_TRUE(runner->IsGoingIn());
  EXPECT_FALSE(runner->HasEmotion());
  game.Run(4);
  EXPECT_TRUE(runner->IsFullyIn());
}
