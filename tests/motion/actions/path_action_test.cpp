/*
 * Runs path and positioning actions against a simulated clock and checks where their movers are,
 * which way they look and whether the action still runs. The first tests build each action in
 * code: the fixture spawns a mover and a path, starts the action, then lets game time pass in
 * portions that end shortly before and after the expected moment. The later tests load a whole
 * scene from a YAML text, in which a sequence walks a figure along a way, waits, waves and walks
 * back. There Visit steps frame by frame, checks at every frame that the figure has not leapt, and
 * counts how often each action has ended.
 */
#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/base/Vectors.h"
#include "engine/content/Content.h"
#include "engine/content/Instantiate.h"
#include "motion/actions/ASMovePathSpecific.h"
#include "motion/actions/ASMultiMovePath.h"
#include "motion/actions/ASPositioning.h"
#include "motion/actions/ActionSequence.h"
#include "motion/paths/SimplePath.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra::ActionSequence;
using namespace ElbrinExtra::Pathing;

namespace {

// The path is 10 long and the movers make 1 a second, so in these tests a distance along it is
// also the number of seconds it takes.
class PathActionTest : public testing::Test {
 protected:
  SimplePathMover* NewMover(glm::vec3 place) {
    auto* mover = game.Spawn<SimplePathMover>([](SimplePathMover& m) { m.moveSpeed = 1; });
    mover->Owner().SetPosition(place);
    return mover;
  }
  // Spawns an action, fills it in and starts it. The path is set before setup runs, so that setup
  // may still replace it, and is left out at compile time for actions that do not derive from
  // APathAction. Begin() comes last because it already acts on the fields: some actions finish
  // inside it.
  template <class T> T* Begin(std::function<void(T&)> setup) {
    T* action = game.Spawn<T>([&](T& a) {
      if constexpr (std::is_base_of_v<APathAction, T>) a.path = path;
      setup(a);
    });
    action->Begin();
    return action;
  }

  TestRuntime game;
  // Must stay below game, since members are initialised in the order of their declaration and this
  // one is spawned by it.
  SimplePath* path = game.Spawn<SimplePath>([](SimplePath& p) { p.path = {{{0, 0, 0}, {10, 0, 0}}, false}; });
};

}  // namespace

TEST_F(PathActionTest, MovesAlongThePath) {
  // The mover starts 2 beside the path. With moveToPath it first walks these 2 to the point at 4,
  // then on to an end: 2 + 6 = 8 s forwards, 2 + 4 = 6 s in reverse. Without it, it is put at the
  // starting end at once and walks the full 10.
  const struct {
    bool moveToPath, reverse;
    float seconds;  // that it takes, beginning beside the point at 4
    glm::vec3 atOnce, end;
  } cases[] = {
      {true, false, 8, {4, 0, 2}, {10, 0, 0}},
      {true, true, 6, {4, 0, 2}, {0, 0, 0}},
      {false, false, 10, {0, 0, 0}, {10, 0, 0}},
      {false, true, 10, {10, 0, 0}, {0, 0, 0}},
  };
  for (const auto& one : cases) {
    SimplePathMover* mover = NewMover({4, 0, 2});
    auto* action = Begin<ASMovePath>([&](ASMovePath& a) {
      a.mover = mover;
      a.moveToPath = one.moveToPath;
      a.reverse = one.reverse;
      a.snapDirectionOnBegin = true;
    });
    // With moveToPath the first stretch leads from z = 2 to z = 0, so the mover looks along -z
    // before it turns into the path.
    const glm::vec3 first = one.moveToPath ? glm::vec3(0, 0, -1) : glm::vec3(one.reverse ? -1 : 1, 0, 0);
    EXPECT_TRUE(Near(mover->Owner().Forward(), first));
    // In 0.2 s the mover gets 0.2 away from where it began, which is just within the tolerance of
    // 0.21.
    game.Run(0.2);
    EXPECT_TRUE(Near(mover->Owner().Position(), one.atOnce, 0.21f));
    // Together with the 0.2 s above this stops 0.3 s before the end, and the next run goes 0.3 s
    // beyond it: for the first case at 7.7 s and 8.3 s.
    game.Run(one.seconds - 0.5);
    EXPECT_TRUE(action->IsRunning());
    game.Run(0.6);
    EXPECT_TRUE(action->IsFinished());
    EXPECT_TRUE(Near(mover->Owner().Position(), one.end));
    // At x = 10 it has come along +x, at x = 0 along -x, and it keeps that direction after it has
    // arrived.
    EXPECT_TRUE(Near(mover->Owner().Forward(), {one.end.x > 0 ? 1 : -1, 0, 0}, 0.01f));
  }
}

TEST_F(PathActionTest, MovesToAPlaceOnThePathFromEitherSide) {
  for (const float from : {8.0f, 2.0f}) {
    SimplePathMover* mover = NewMover({from, 0, 1});
    auto* action = Begin<ASMovePathSpecific>([&](ASMovePathSpecific& a) {
      a.mover = mover;
      a.targetDistanceRatio = 0.5f;
    });
    // Half of the path is x = 5. From either start it is 1 to the path and 3 along it, so 4 s,
    // which lies between the checks at 3.8 s and 4.2 s.
    game.Run(3.8);
    EXPECT_TRUE(action->IsRunning());
    game.Run(0.4);
    EXPECT_TRUE(action->IsFinished());
    EXPECT_TRUE(Near(mover->Owner().Position(), {5, 0, 0}, 0.01f));
  }
}

TEST_F(PathActionTest, EndsWithTheFirstWhoArrives) {
  SimplePathMover *near = NewMover({8, 0, 0}), *far = NewMover({1, 0, 0});
  auto* action = Begin<ASMultiMovePath>([&](ASMultiMovePath& a) { a.movers = {far, near}; });
  // The near one needs 2 s and the far one 9 s. The action is over with the first, but the other
  // mover is not halted and has arrived after 9.3 s in all.
  game.Run(2.3);
  EXPECT_TRUE(action->IsFinished());
  game.Run(7);
  EXPECT_TRUE(Near(far->Owner().Position(), {10, 0, 0}));

  // A single empty entry in the list is enough: the action then ends inside Begin() with a
  // message, although the other mover is valid.
  action->movers = {nullptr, near};
  action->Begin();
  EXPECT_TRUE(action->IsFinished());
  EXPECT_TRUE(game.HasLogged("No mover"));
}

TEST_F(PathActionTest, HoldsItsMoverWhenItIsStopped) {
  SimplePathMover* mover = NewMover({0, 0, 0});
  auto* action = Begin<ASMovePath>([&](ASMovePath& a) { a.mover = mover; });
  game.Run(3);
  action->Stop();
  // The place is read after Stop() and compared exactly, so not even one more frame of movement is
  // allowed. At 3 s the mover is far from the end at 10 and has not simply arrived.
  const glm::vec3 place = mover->Owner().Position();
  game.Run(3);
  EXPECT_EQ(mover->Owner().Position(), place);
  EXPECT_TRUE(action->IsStopped());
}

TEST_F(PathActionTest, PutsAnObjectInItsPlace) {
  SceneObject* place = Spawn("place");
  place->SetPose({1, 2, 3}, FromEuler({0, 90, 0}));
  // With a duration of 0 the object is placed inside Begin(), so the action does not run even
  // before the first frame.
  for (const float duration : {0.0f, 1.0f}) {
    SceneObject* thing = Spawn("thing");
    auto* action = Begin<ASPositioning>([&](ASPositioning& a) {
      a.target = thing;
      a.reference = place;
      a.duration = duration;
    });
    EXPECT_EQ(action->IsRunning(), duration > 0);
    game.Run(1.1);
    EXPECT_TRUE(action->IsFinished());
    EXPECT_TRUE(Near(thing->Position(), {1, 2, 3}));
    EXPECT_TRUE(Same(thing->Rotation(), place->Rotation()));
  }
  // Without a target and a reference the action ends at once instead of running on without an
  // object.
  EXPECT_TRUE(Begin<ASPositioning>([](ASPositioning&) {})->IsFinished());
}

// ---- a script in a file

namespace {

// The way is 4 + 6 = 10 long and the figure makes 2 a second, so each walk takes 5 s; between them
// come a delay of 2 s and a wave whose clip lasts 1.5 s. The four actions sit on children of the
// script's object, so hiding that object hides them too, while the figure is its sibling and
// stays. The tests rely on these lengths and on the order of the actions.
constexpr const char* kFigure = R"(
!Template
name: Visitor
children:
  - &figure
    name: Figure
    components:
      - &mover !SimplePathMover { moveSpeed: 2 }
      - !Animator
        keepsStateWhenDisabled: true
        controller: !AnimatorController
          layers: [{ states: [
            { name: walk, clip: !AnimationClip { loops: true } },
            { name: wave, clip: !AnimationClip { length: 1.5 }, next: [{ to: walk }] }] }]
  - &way
    name: Way
    components: [!SimplePath { path: { points: [[0, 0, 0], [4, 0, 0], [4, 0, 6]] } }]
  - name: Script
    components: [!ActionSequence { loop: false, actions: [!ref $go, !ref $wait, !ref $wave, !ref $back] }]
    children:
      - &go
        name: Go
        components:
          - !ASMovePath
            path: !ref $way
            mover: !ref $mover
            events: { beforeBegin: [{ target: !ref $figure@Animator, call: Play, with: walk }] }
      - &wait { name: Wait, components: [!ASDelay { time: 2 }] }
      - &wave { name: Wave, components: [!ASAnimationCrossfade { animator: !ref $figure, stateName: wave }] }
      - &back { name: Back, components: [!ASMovePath { path: !ref $way, mover: !ref $mover, reverse: true }] }
)";

/// What one sees of the figure, and how often each of its actions has ended.
struct Visit {
  Visit() {
    // The first error is read only if loading fails, as gtest evaluates the message just in that
    // case.
    EXPECT_TRUE(Content::Current().Load({{"visitor", "visitor.yaml", kFigure}}))
        << Content::Current().Errors()[0];
    visitor = Instantiate(*Content::Current().Get<SceneObject>("visitor"));
    figure = visitor->Find("Figure");
    script = visitor->GetInChildren<ElbrinExtra::ActionSequence::ActionSequence>();
    // The events keep the addresses of these counters. That works because a std::map does not move
    // its entries when others are added.
    for (const auto& action : script->actions) action->events.onFinish.Add<&Count::One>(&ends[action.Get()]);
  }
  // In a frame of 0.05 s the figure covers 2 * 0.05 = 0.1, so a step of 0.15 or more means that it
  // has jumped, for example when a walk starts again from a wrong place. The two flags remember
  // what was true in any frame so far.
  void Step() {
    game.Step(0.05f);
    const glm::vec3 place = figure->Position();
    EXPECT_LT(glm::distance(place, last), 0.15f);
    last = place;
    wasAtEnd |= glm::distance(place, {4, 0, 6}) < 0.01f;
    waved |= figure->Get<Animator>()->CurrentState().IsName("wave");
  }

  struct Count : Object {
    int count = 0;
    void One() { ++count; }
  };
  TestRuntime game;
  SceneObject *visitor, *figure;
  ElbrinExtra::ActionSequence::ActionSequence* script;
  std::map<const Object*, Count> ends;
  glm::vec3 last{0};
  bool wasAtEnd = false, waved = false;
};

}  // namespace

// One round is 5 s there, 2 s of waiting, about 1.6 s of waving and 5 s back, 13.6 s in all. The
// limit of 30 s ends the loop if the script does not.
TEST(ActionScript, LetsAFigureWalkWaitWaveAndWalkBack) {
  Visit visit;
  double seconds = 0;
  do {
    visit.Step();
    seconds += 0.05;
  } while (visit.script->IsRunning() && seconds < 30);
  EXPECT_TRUE(visit.wasAtEnd && visit.waved);
  EXPECT_NEAR(seconds, 5 + 2 + 1.6 + 5, 0.5);
  EXPECT_TRUE(Near(visit.figure->Position(), {0, 0, 0}));
}

TEST(ActionScript, GoesOnWhereItWasHoweverOftenItIsHidden) {
  Visit visit;
  // The fixed seed makes every run hide the same things at the same frames.
  Random random(5);
  double seen = 0;
  visit.script->loop = true;
  for (int times = 0; times < 1000; ++times) {
    for (int frames = random.Range(1, 12); frames > 0; --frames, seen += 0.05) visit.Step();
    // Hiding the visitor takes away the figure and the script together; hiding the script's owner
    // leaves the figure active while its actions pause. Both must keep the place in the action
    // under way.
    SceneObject* hidden = random.Range(0, 2) ? visit.visitor : &visit.script->Owner();
    hidden->SetActive(false);
    for (int frames = random.Range(0, 12); frames > 0; --frames) visit.Step();
    hidden->SetActive(true);
  }
  // Only the time in which it was seen has counted.
  const int rounds = visit.ends[visit.script->actions[3].Get()].count;
  // The last action closes a round, so its count is the number of full rounds, and each takes 13.6
  // s of visible time.
  EXPECT_NEAR(rounds, seen / 13.6, 2);
  // An earlier action may be one ahead because of the round under way. More or fewer would mean
  // that hiding had ended an action twice or skipped it.
  for (const auto& action : visit.script->actions) {
    EXPECT_GE(visit.ends[action.Get()].count, rounds);
    EXPECT_LE(visit.ends[action.Get()].count, rounds + 1);
  }
  visit.script->Stop();
  const glm::vec3 place = visit.figure->Position();
  // These 400 frames are 20 s, longer than a round, so a script that went on looping would have
  // moved the figure.
  for (int frame = 0; frame < 400; ++frame) visit.Step();
  EXPECT_EQ(visit.figure->Position(), place);
}
