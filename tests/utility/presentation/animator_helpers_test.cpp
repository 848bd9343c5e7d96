#include "utility/presentation/AnimatorHelpers.h"

#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/AnimUtils.h"
#include "utility/presentation/AnimationClipEventTeller.h"
#include "utility/presentation/AnimationStateTeller.h"
#include "utility/presentation/AnimatorWrapper.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

/// A figure as it is authored: it idles, and jumps once when it is told to.
class AnimatorHelpersTest : public testing::Test {
 protected:
  AnimatorHelpersTest() {
    const bool isGood = Content::Current().Load({{"jump", "jump.yaml", R"(!AnimationClip
length: 0.5
tracks: [{part: body, position: [[0, 0, 0], [0, 2, 0]]}]
events: [{time: 0.2, call: OnString, text: hop}, {time: 0.3, call: OnInt, number: 3}]
)"},
                                                 {"figure", "figure.yaml", R"(!AnimatorController
parameters: {pace: 1}
layers:
  - states:
      - name: idle
        tag: calm
        next: [{trigger: go, to: jump, fade: 0}]
        behaviours: [!AnimationStateEnterTeller {}]
      - name: jump
        clip: !ref jump
        speedParameter: pace
        next: [{to: idle, fade: 0}]
        behaviours: [!AnimationStateEnterTeller {}, !AnimationStateExitTeller {}]
  - {weight: 0, states: [{name: wave}]}
)"}});
    EXPECT_TRUE(isGood) << Content::Current().Errors().front();
    figure = Spawn("figure");
    body = Spawn("body", figure);
    animator = figure->Add<Animator>(
        [](Animator& a) { a.SetController(Content::Current().Get<AnimatorController>("figure")); });
  }

  TestRuntime game;
  SceneObject *figure, *body;
  Animator* animator;
};

/// Events need receivers whose life can be followed.
struct AnimationEar : Object {
  std::string entered, heard;
  void OnEntry(Animator*, const AnimationStateInfo& state, std::int32_t) {
    entered += state.IsName("jump") ? 'j' : 'i';
  }
  void OnText(const std::string& text) { heard += text; }
  void OnNumber(std::int32_t number) { heard += std::to_string(number); }
};

TEST_F(AnimatorHelpersTest, TellersAndClipEventsReachTheAnimatedObject) {
  AnimationEar ear;
  animator->SetTrigger("go");
  game.Step(0.1f);  // nobody listens yet
  figure->Add<AnimationStateEnterListener>()->onEvent.Add<&AnimationEar::OnEntry>(&ear);
  auto* clips = figure->Add<AnimationClipEventTeller>();
  clips->onStringEvent.Add<&AnimationEar::OnText>(&ear);
  clips->onIntEvent.Add<&AnimationEar::OnNumber>(&ear);
  game.Run(0.7);
  EXPECT_EQ(ear.entered, "i");
  EXPECT_EQ(ear.heard, "hop3");
  animator->SetTrigger("go");
  game.Run(1);
  EXPECT_EQ(ear.entered, "iji");
}

TEST_F(AnimatorHelpersTest, LayerWeightsChangeSlowlyWithOneTween) {
  auto* weights = figure->Add<AnimatorLayerWeight>();
  const Accessor tween = TypeOf<AnimatorLayerWeight>().Find("Weight_1_Tween");
  tween.Set(weights, 1.0f);
  game.Run(0.125, 0.025f);
  EXPECT_NEAR(weights->GetWeight(1), 0.5f, 0.01f);
  tween.Set(weights, 1.0f);
  game.Run(0.125, 0.025f);
  EXPECT_NEAR(weights->GetWeight(1), 0.75f, 0.01f);
  game.Run(0.2);
  EXPECT_EQ(animator->LayerWeight(1), 1);
}

TEST_F(AnimatorHelpersTest, WrapperPlaysStatesAndClips) {
  auto* wrapper = figure->Add<AnimatorWrapper>();
  EXPECT_TRUE(wrapper->IsAtState("calm", true));
  wrapper->Play("jump");
  EXPECT_TRUE(wrapper->IsAtState("jump", false));
  EXPECT_FALSE(wrapper->IsBeforeState("idle", false));
  wrapper->DoFloat("pace", {}, 3, 0.5f).SetEase(Ease::Linear);
  game.Run(0.25, 0.05f);
  EXPECT_NEAR(animator->GetFloat("pace"), 2, 0.01f);

  animator->SetEnabled(false);
  AnimationClip* jump = Content::Current().Get<AnimationClip>("jump");
  Tween tween = wrapper->DirectPlay(jump, {.overrideLoops = {}, .speed = 0.5f});
  game.Run(0.5, 0.05f);
  EXPECT_NEAR(body->LocalPosition().y, 1, 0.01f);
  Destroy(wrapper);
  EXPECT_FALSE(tween.IsAlive());
}

TEST_F(AnimatorHelpersTest, AidsSetParameters) {
  Animator* follower = Spawn("follower")->Add<Animator>();
  game.Spawn<AnimatorTimeMatcher>([&](AnimatorTimeMatcher& m) {
    m.baseAnimator = animator;
    m.targetAnimators.resize(2);
    m.targetAnimators[0].animator = follower;
  });
  figure->Add<AnimatorRandomOffset>();
  figure->Add<AnimatorMaintainState>();
  auto* setter = figure->Add<AnimatorParamSetter>([](AnimatorParamSetter& s) { s.paramName = "mood"; });
  setter->SetInt(7);
  game.Run(0.5);
  EXPECT_NEAR(follower->GetFloat("atm_norm_time"), 0.5f, 0.01f);
  EXPECT_GT(animator->GetFloat("cycleOffset"), 0);
  EXPECT_EQ(animator->GetInt("mood"), 7);
  EXPECT_TRUE(animator->keepsStateWhenDisabled);
}

TEST(AnimUtils, MakesAKeyOfEachWholeGroup) {
  using namespace AnimUtils;
  const std::vector<float> simple{0, 1, 1, 2, 2};
  EXPECT_EQ(MakeCurve(MakeCurveMode::Simple, simple).keys.size(), 2u);
  EXPECT_EQ(MakeCurve(MakeCurveMode::WithTangents, std::vector<float>{1, 2, 3, 4}).keys[0].outTangent, 4);
  // Long weights make it rise late and steeply.
  const Curve weighted =
      MakeCurve(MakeCurveMode::WithWeights, std::vector<float>{0, 0, 0, 0, 0, 0.9f, 1, 1, 0, 0, 0.9f, 0});
  EXPECT_NEAR(weighted.Evaluate(0.5f), 0.5f, 1e-4f);
  EXPECT_LT(weighted.Evaluate(0.4f), 0.25f);
}

}  // namespace
