/*
 * Checks the figure of a worker and the worker himself: which tools are visible, how animation
 * states and layer weights go over into new ones, and how walks end. The Figure fixture builds an
 * object with tools, an animator and an avatar on it, and its tests drive that avatar directly or
 * through a wrapper which exchanges it. The WorkerCommon tests move an object with a SimpleMover,
 * once freely and once along a net of ways, and check the arrival against the time that the
 * distance takes. The last test compares tables of body parts.
 */
#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "motion/SimpleMover.h"
#include "motion/components/WorkerAvatarWrapper.h"
#include "motion/components/WorkerBodypart.h"
#include "motion/components/WorkerCommon.h"
#include "tests/TestRuntime.h"
#include "tests/motion/paths/Roads.h"
#include "utility/runtime/TweenSpeedup.h"

using ElbrinExtra::Pathing::SimpleMover;
using Hand = WorkerTool::Hand;
using ToolType = WorkerTool::ToolType;

namespace {

/// Can idle and walk, in two layers, and holds saws and a hammer.
struct Figure : testing::Test {
  // The avatar is added last, when the tools and the animator are already on the object.
  Figure() {
    auto* controller = engine::Content::Current().Make<engine::AnimatorController>();
    controller->layers.resize(2);
    for (engine::AnimationLayer& layer : controller->layers) {
      for (const char* name : {"idle", "walk"}) layer.states.emplace_back().name = name;
    }
    engine::SceneObject* object = engine::Spawn("figure");
    left = AddTool(object, ToolType::Saw, Hand::Left);
    both = AddTool(object, ToolType::Saw, Hand::Left | Hand::Right);
    hammer = AddTool(object, ToolType::Hammer, Hand::Right);
    animator = object->Add<engine::Animator>([=](auto& one) { one.SetController(controller); });
    avatar = object->Add<WorkerAvatar>();
  }
  static engine::SceneObject* AddTool(engine::SceneObject* parent, ToolType type, Hand hand) {
    engine::SceneObject* object = engine::Spawn("tool", parent);
    object->Add<WorkerTool>([=](WorkerTool& tool) {
      tool.type = type;
      tool.hand = hand;
    });
    return object;
  }
  // In the order left saw, two-handed saw, hammer, which the expected lists below follow.
  std::vector<bool> Shown() const { return {left->IsActive(), both->IsActive(), hammer->IsActive()}; }

  TestRuntime game;
  engine::SceneObject *left, *both, *hammer;
  engine::Animator* animator;
  WorkerAvatar* avatar;
};

}  // namespace

TEST_F(Figure, ShowsOnlyTheToolsThatItUses) {
  using Tools = std::vector<bool>;
  EXPECT_EQ(Shown(), Tools({false, false, false})) << "at first";
  // A tool is shown if its hands include the one asked for: the two-handed saw counts as right,
  // the left one does not. ShowTools also hides whatever does not fit, while ToggleTools leaves
  // the other tools as they are.
  avatar->ShowTools(ToolType::Saw, Hand::Right);
  EXPECT_EQ(Shown(), Tools({false, true, false}));
  avatar->ToggleTools(ToolType::Hammer, true);
  EXPECT_EQ(Shown(), Tools({false, true, true}));
  // No hand fits any tool, so this clears everything, the hammer included.
  avatar->ShowTools(ToolType::Saw, Hand::None);
  EXPECT_EQ(Shown(), Tools({false, false, false}));
}

TEST_F(Figure, GoesOverToAState) {
  avatar->AnimateToState("walk");
  EXPECT_EQ(avatar->AnimState(), "_unknown_");
  game.Run(0.2);
  // Asking again for the same state must not start the change anew, or it would not be finished
  // 0.1 s later.
  avatar->AnimateToState("walk");  // it is on its way already
  game.Run(0.1);
  EXPECT_EQ(avatar->AnimState(), "walk");
  avatar->SetAnimationWalkSpeed(10);
  EXPECT_EQ(animator->GetFloat("walkSpeedMult"), 2);
}

TEST_F(Figure, FadesALayerUntilItIsSetAtOnce) {
  // Layer 1 fades to 0 within 1 s, so after half of it the weight lies somewhere between the ends.
  avatar->AnimateLayerWeight(1, 0, 1);
  game.Run(0.5);
  EXPECT_LT(animator->LayerWeight(1), 0.9f);
  EXPECT_GT(animator->LayerWeight(1), 0.1f);
  // A duration of 0 sets the weight at once and also drops the fade under way, which would
  // otherwise have pulled it on to 0 during the next second.
  avatar->AnimateLayerWeight(1, 0.7f, 0);
  game.Run(1);
  EXPECT_EQ(animator->LayerWeight(1), 0.7f);
}

TEST_F(Figure, IsExchangedForOneThatGoesOn) {
  auto* wrapper = game.Spawn<WorkerAvatarWrapper>();
  wrapper->AnimateToState("walk");  // nobody is there
  wrapper->SwapAvatar(*avatar);
  wrapper->AnimateToState("walk");
  const engine::Ref<WorkerAvatar> before = wrapper->Avatar();
  wrapper->SwapAvatar(*avatar);
  // A Ref turns false when its object is destroyed, so the former avatar has gone within the swap
  // itself, before a frame has run.
  EXPECT_FALSE(before);
  game.Run(0.4);
  // Nobody told the new avatar to walk; it has taken over the state from the one before.
  EXPECT_EQ(wrapper->AnimState(), "walk");
}

TEST(WorkerCommon, WalksToBeforeItsTarget) {
  TestRuntime game;
  engine::SceneObject* object = engine::Spawn("worker");
  object->SetPosition({10, 0, 0});
  auto* mover = object->Add<SimpleMover>();
  auto* worker = object->Add<WorkerCommon>();
  worker->SetMoveSpeed(10);
  EXPECT_EQ(worker->MoveSpeed(), 5) << "without a speed-up";
  // With a speed-up that names the mover the same speed of 10 is taken in full, where before it
  // ended at 5.
  object->Add<ElbrinExtra::TweenSpeedup>([=](auto& speedup) { speedup.tweenID = mover; });
  int arrivals = 0;
  worker->MoveTo({20, 0, 0}, 0, {worker, [] { FAIL() << "he was sent elsewhere"; }});
  // A second order replaces the first, whose callback must then not come. He stops 2 before the
  // target, so 8 are left to walk.
  worker->MoveTo({0, 0, 0}, 2, {worker, [&] { ++arrivals; }});
  // Set while he is already on his way: at 10 the 8 take 0.8 s, between the checks at 0.7 s and
  // 0.9 s, but at the old speed of 5 they would take 1.6 s.
  worker->SetMoveSpeed(10);
  EXPECT_EQ(worker->MoveSpeed(), 10);
  game.Run(0.7);
  EXPECT_EQ(arrivals, 0);
  game.Run(0.2);
  EXPECT_EQ(arrivals, 1);
  EXPECT_EQ(object->Position(), glm::vec3(2, 0, 0));
}

TEST(WorkerCommon, KeepsToHisWays) {
  TestRuntime game;
  const Roads ways({{0, 0, 0}, {0, 0, 10}, {10, 0, 10}, {10, 0, 0}}, {{0, 1}, {1, 2}, {2, 3}});
  engine::SceneObject* object = engine::Spawn("worker");
  object->SetPosition({0, 0, 2});  // past the first node
  object->Add<SimpleMover>()->moveSpeed = 10;
  auto* worker = object->Add<WorkerCommon>([&](WorkerCommon& one) { one.ways = ways.group; });
  bool hasArrived = false;
  // From z = 2 it is 8 to the first corner, 10 across and 6 down to z = 4, which is 1 before the
  // target: 24, or 2.4 s. Going back to the node at 0 first would add 4 and he would be late at
  // the last check, at 2.6 s.
  worker->MoveTo({10, 0, 3}, 1, {worker, [&] { hasArrived = true; }});
  game.Run(0.4, 0.02f);
  // After 0.4 s he has made 4 of the first 8, so he must still be on the line x = 0. At the next
  // check, at 1.4 s, he is on the stretch along z = 10.
  EXPECT_EQ(object->Position().x, 0) << "he does not cut the corner";
  game.Run(1, 0.02f);
  EXPECT_NEAR(object->Position().z, 10, 1e-3f);
  EXPECT_FALSE(hasArrived);
  game.Run(1.2, 0.02f);
  EXPECT_TRUE(hasArrived);
  EXPECT_NEAR(glm::distance(object->Position(), {10, 0, 4}), 0, 1e-3f);
}

// The ending gives the side and the number the section of the limb. A bone that has no part of its
// own, such as the neck, gives None.
TEST(WorkerBodypart, IsKnownByTheNameOfItsBone) {
  for (const auto& [bone, type] : {std::pair("head", BodypartType::Head),
                                   {"neck", BodypartType::None},
                                   {"torsor", BodypartType::Spine2},
                                   {"hand.L", BodypartType::LeftHand},
                                   {"arm02.R", BodypartType::RightForeArm},
                                   {"leg01.L", BodypartType::LeftUpLeg}}) {
    EXPECT_EQ(WorkerBodypart::TypeByName(bone), type) << bone;
  }
  EXPECT_EQ(BodypartUtils::Type(BodypartType::LeftUpLeg), BodypartCategory::Legs);
  EXPECT_EQ(BodypartUtils::Side(BodypartType::RightHand), BodypartSide::Right);
  // The hip has a weight of 1 in a sum of 5.18. If only some parts are asked for, the sum runs
  // over those alone, so two equal hands get a half each.
  EXPECT_FLOAT_EQ(BodypartUtils::GetNormalizedMasses()[BodypartType::Hip], 1 / 5.18f);
  EXPECT_EQ(BodypartUtils::GetNormalizedMasses({BodypartType::LeftHand, BodypartType::RightHand}),
            (std::map<BodypartType, float>{{BodypartType::LeftHand, 0.5f}, {BodypartType::RightHand, 0.5f}}));
}
