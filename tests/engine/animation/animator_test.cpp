/*
 * Puppets a small figure of body and arm through an Animator and reads the outcome back from
 * positions, angles and collected lines. The fixture fills one layer with three states before the
 * animator is given the controller; a test then changes states or parameters, lets the game clock
 * run and compares. Clips reach the figure by part names and described methods, while states
 * report to a shared listener, so both names and order of calls count.
 */
#include "engine/animation/Animator.h"

#include <gtest/gtest.h>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace animator_test {

/// Writes down what it hears from clips and states.
class Notes : public Component {
  DESCRIBED(Notes, engine::Component)
 public:
  std::vector<std::string> lines;
  void Say(const std::string& text) { lines.push_back(text); }
  void Count(std::int32_t number) { lines.push_back(std::to_string(number)); }
};
// Clip events find these methods by the given names; one that is not described here, like "Sing"
// below, only ends up in the log.
DESCRIBE(Notes) {
  type.Method<&Notes::Say>("Say");
  type.Method<&Notes::Count>("Count");
}

class StateNotes : public AnimationStateBehaviour {
 public:
  std::vector<std::string> lines;
  void OnStateEnter(Animator&, const AnimationStateInfo& info, int) override { Add("enter ", info); }
  void OnStateExit(Animator&, const AnimationStateInfo& info, int) override { Add("exit ", info); }

 private:
  void Add(const char* what, const AnimationStateInfo& info) {
    // The info is asked name by name, so a state that is neither idle nor walk is written down as
    // "wave".
    lines.push_back(what + std::string(info.IsName("idle") ? "idle" : info.IsName("walk") ? "walk" : "wave"));
  }
};

/// A figure with an arm: idle holds the arm down, walk moves the body 4 m in 2 s, wave turns the arm.
class AnimatorTest : public testing::Test {
 protected:
  AnimatorTest() {
    AddState("idle", *idle, {});
    AddState("walk", *walk, {"body", {{0, 0, 0}, {0, 0, 4}}, {}, {}, {}});
    AddState("wave", *wave, {"body/arm", {}, {{0, 0, 0}, {0, 0, 90}}, {}, {}});
    walk->length = 2;
    // Tracks name their parts by the path below the figure, so these names and parents must match
    // "body" and "body/arm".
    SceneObject* figure = Spawn("figure");
    body = Spawn("body", figure);
    arm = Spawn("arm", body);
    notes = figure->Add<Notes>();
    animator = figure->Add<Animator>([this](Animator& a) { a.SetController(controller); });
  }
  void AddState(const char* name, AnimationClip& clip, AnimationTrack track) {
    if (controller->layers.empty()) controller->layers.resize(1);
    if (!track.part.empty()) clip.tracks = {std::move(track)};
    AnimationState state;
    state.name = name;
    state.clip = &clip;
    // One listener serves the three states, which puts their enter and exit lines into a single
    // order.
    state.behaviours = {seen.get()};
    controller->layers[0].states.push_back(std::move(state));
  }
  // Changes made through this count without another SetController, but the reference goes stale
  // once a state is added.
  AnimationState& State(std::size_t i) { return controller->layers[0].states[i]; }

  TestRuntime game;
  std::shared_ptr<AnimatorController> controller = Make<AnimatorController>();
  std::shared_ptr<AnimationClip> idle = Make<AnimationClip>(), walk = Make<AnimationClip>(),
                                 wave = Make<AnimationClip>();
  std::shared_ptr<StateNotes> seen = Make<StateNotes>();
  SceneObject *body, *arm;
  Notes* notes;
  Animator* animator;
};

TEST_F(AnimatorTest, BeginsWithTheFirstStateAndPlaysOthersByNameOrNumber) {
  EXPECT_TRUE(animator->CurrentState().IsName("idle"));
  animator->Play("walk");
  game.Run(1);
  EXPECT_NEAR(body->LocalPosition().z, 2, 1e-4f);
  EXPECT_NEAR(animator->CurrentState().normalizedTime, 0.5, 1e-6);
  game.Run(2);
  // After 3 s of a 2 s clip that does not loop, the time goes on to 1.5 while the body stays at
  // the end.
  EXPECT_NEAR(body->LocalPosition().z, 4, 1e-4f);
  EXPECT_NEAR(animator->CurrentState().normalizedTime, 1.5, 1e-6);
  animator->Play(AnimationName("idle").Hash());
  game.Step(0.1f);
  // Idle has no track for the body, so 0 means that it returns to its resting place instead of
  // staying at 4.
  EXPECT_EQ(body->LocalPosition().z, 0);
  EXPECT_EQ(seen->lines,
            (std::vector<std::string>{"enter idle", "exit idle", "enter walk", "exit walk", "enter idle"}));
}

TEST_F(AnimatorTest, CrossFadesInSecondsOrInAPartOfTheStateItLeaves) {
  // The last argument is a part of the clip: 1 is its end, at 4 m. Half way through the fade to
  // idle that leaves 0.5 * 4 = 2.
  animator->Play("walk", 0, 1);
  animator->CrossFade("idle", 0.25f);  // half a second of its two
  game.Run(0.25, 0.05f);
  EXPECT_NEAR(body->LocalPosition().z, 2, 1e-3f);
  EXPECT_TRUE(animator->CurrentState().IsName("walk"));
  EXPECT_TRUE(animator->NextState().IsName("idle"));
  // Breaking off the transition does not make it jump.
  animator->CrossFadeInSeconds("wave", 1);
  // The target of the broken fade now counts as the current state, though the pose still starts
  // from the blend at 2 m.
  EXPECT_TRUE(animator->CurrentState().IsName("idle"));
  game.Step(0.01f);
  EXPECT_NEAR(body->LocalPosition().z, 2, 0.05f);
  game.Run(1, 0.05f);
  EXPECT_FALSE(animator->IsInTransition());
  EXPECT_TRUE(animator->CurrentState().IsName("wave"));
  EXPECT_NEAR(body->LocalPosition().z, 0, 1e-3f);
}

TEST_F(AnimatorTest, ATransitionThatBreaksOffAnotherBeginsWhereThatWas) {
  const struct {
    const char* from;
    // No time passes between the two fades, so the pose is still that of the first state: 0 for
    // idle, and 4 * 0.5 = 2 for walk. Starting from the new walk would give 4, and weighing the
    // kept pose twice would give 1.
    float weight, z;
  } cases[] = {{"idle", 1, 0}, {"walk", 0.5f, 2}};
  for (const auto& c : cases) {
    animator->SetLayerWeight(0, c.weight);
    animator->Play(c.from, 0, 1);
    animator->CrossFadeInSeconds("walk", 1, 0, 1);
    animator->CrossFadeInSeconds("wave", 1);
    game.Step(0.01f);
    EXPECT_NEAR(body->LocalPosition().z, c.z, 0.05f) << c.from;
  }
}

TEST_F(AnimatorTest, LayersWorkOnWhatLowerOnesLeave) {
  AnimationLayer upper = controller->layers[0];
  upper.states = {State(2)};
  upper.weight = 0.5f;
  controller->layers.push_back(upper);
  // The controller is the same object, but it is handed over again after a layer has been added.
  animator->SetController(controller);
  animator->Play("walk", 0, 1);
  game.Run(1);
  EXPECT_NEAR(body->LocalPosition().z, 4, 1e-4f);
  // Wave has turned the arm to 90 degrees, and half the weight over an unturned arm makes 45. It
  // has no track for the body, which keeps the 4 m of the lower layer.
  EXPECT_NEAR(arm->LocalEuler().z, 45, 0.01f);
  animator->SetLayerWeight(1, 0);
  game.Step(0.1f);
  EXPECT_NEAR(arm->LocalEuler().z, 0, 0.01f);
}

TEST_F(AnimatorTest, ParametersDriveSpeedOffsetAndTime) {
  State(1).speedParameter = "pace";
  State(1).offsetParameter = "offset";
  animator->SetFloat("pace", 2);
  animator->SetFloat("offset", 0.25f);
  animator->Play("walk");
  game.Run(0.5);
  // The offset 0.25 plus 0.5 s at double speed in a clip of 2 s: 0.25 + 0.5 * 2 / 2 = 0.75.
  EXPECT_NEAR(animator->CurrentState().normalizedTime, 0.75, 1e-5);
  State(1).timeParameter = "time";
  animator->SetFloat("time", 0.5f);
  game.Step(0.1f);
  // The parameter replaces the clock: half the clip is 2 m, where the running time of 0.85 would
  // give 3.4.
  EXPECT_NEAR(body->LocalPosition().z, 2, 1e-4f);
}

TEST_F(AnimatorTest, FollowsTransitionsByTriggerOrAtTheEnd) {
  State(0).next = {{"walk", "go", 0}};
  State(1).next = {{"idle", "", 0}};
  game.Run(3);
  EXPECT_TRUE(animator->CurrentState().IsName("idle"));
  animator->SetTrigger("go");
  game.Run(1);
  EXPECT_TRUE(animator->CurrentState().IsName("walk"));
  // Taking the transition uses the trigger up; otherwise idle would leave for walk again as soon
  // as it came back.
  EXPECT_FALSE(animator->GetBool("go"));
  game.Run(2);
  EXPECT_TRUE(animator->CurrentState().IsName("idle"));
}

TEST_F(AnimatorTest, ClipsCallMethodsInEachLoop) {
  wave->loops = true;
  wave->events = {{0, "Say", "up", 0, {}}, {0.5f, "Count", "", 7, {}}, {1, "Say", "down", 0, {}}};
  animator->Play("wave");
  game.Run(1.25, 0.25f);
  // Where the loop closes at 1 s, the event at the end comes first and then the one at the
  // beginning of the next round.
  EXPECT_EQ(notes->lines, (std::vector<std::string>{"up", "7", "down", "up"}));
  wave->events = {{0.5f, "Sing", "", 0, {}}};
  game.Run(0.5, 0.25f);
  EXPECT_TRUE(game.HasLogged("Sing"));
}

TEST_F(AnimatorTest, BeginsAnewWhenEnabledUnlessItKeepsItsState) {
  for (const bool keeps : {false, true}) {
    animator->keepsStateWhenDisabled = keeps;
    animator->Play("walk");
    game.Run(0.5);
    animator->Owner().SetActive(false);
    game.Run(0.5);
    animator->Owner().SetActive(true);
    EXPECT_EQ(animator->CurrentState().IsName("walk"), keeps);
    // The time spent inactive does not count: 0.5 s of 2 s stays 0.25 and does not become 0.5.
    EXPECT_NEAR(animator->CurrentState().normalizedTime, keeps ? 0.25 : 0, 1e-5);
  }
}

TEST(AnimationClip, TurnsEvenlyThroughALoopAndRestsWhereItTurnsBack) {
  TestRuntime game;
  AnimationClip clip;
  clip.loops = true;
  clip.tracks = {{"", {}, {{0, 0, 0}, {0, 0, 360}}, {}, {}},
                 {"arm", {{0, 0, 0}, {1, 0, 0}, {0, 0, 0}}, {}, {}, {}}};
  SceneObject* wheel = Spawn("wheel");
  SceneObject* arm = Spawn("arm", wheel);
  for (const float t : {0.1f, 0.25f, 0.7f}) {
    // Whole loops drop out, so 3.1 shows the same as 0.1, which is 36 degrees. Taking the shortest
    // way from 0 to 360 would not turn the wheel at all.
    clip.Sample(*wheel, t + 3);
    EXPECT_NEAR(wheel->LocalEuler().z, t * 360, 0.1f);
  }
  clip.Sample(*wheel, 0.5f);
  EXPECT_FLOAT_EQ(arm->LocalPosition().x, 1);
  clip.Sample(*wheel, 0.48f);
  // Three keys lie at 0, 0.5 and 1. A straight line would give 0.96 here; more than 0.99 needs a
  // curve that is flat at the peak, and it must not swing beyond 1.
  EXPECT_GT(arm->LocalPosition().x, 0.99f);
  EXPECT_LE(arm->LocalPosition().x, 1);
}

}  // namespace animator_test
