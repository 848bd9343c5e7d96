#include "engine/tween/Tween.h"

#include <gtest/gtest.h>

#include <cmath>

#include "tests/TestRuntime.h"

using namespace engine;

TEST(Ease, RunsFromZeroToOne) {
  for (int i = 0; i <= static_cast<int>(Ease::InOutBounce); ++i) {
    EXPECT_NEAR(EaseAt(static_cast<Ease>(i), 0), 0, 1e-3) << i;
    EXPECT_NEAR(EaseAt(static_cast<Ease>(i), 1), 1, 1e-3) << i;
  }
  EXPECT_FLOAT_EQ(EaseAt(Ease::InQuad, 0.5f), 0.25f);
  EXPECT_FLOAT_EQ(EaseAt(Ease::OutQuad, 0.5f), 0.75f);
  EXPECT_FLOAT_EQ(EaseAt(Ease::InOutQuad, 0.25f), 0.125f);
}

TEST(Tween, ReachesItsEndInTimeAndIsDone) {
  TestRuntime game;
  SceneObject* object = Spawn("object");
  std::string calls;
  Tween tween = MoveTo(*object, {10, 0, 0}, 1)
                    .SetEase(Ease::Linear)
                    .SetDelay(0.5f)
                    .OnStart([&] { calls += "start "; })
                    .OnComplete([&] { calls += "complete "; })
                    .OnStopped([&] { calls += "stopped"; });
  object->SetPosition({2, 0, 0});  // the start is read when it starts
  game.Run(0.5);
  EXPECT_EQ(object->Position().x, 2);
  game.Run(0.5);
  EXPECT_NEAR(object->Position().x, 6, 1e-4);
  EXPECT_TRUE(tween.IsPlaying());
  game.Run(0.5);
  EXPECT_EQ(object->Position().x, 10);
  EXPECT_FALSE(tween.IsAlive());
  EXPECT_EQ(calls, "start complete stopped");
}

TEST(Tween, LoopsAsToldAndEndsWhereItsLastLoopEnds) {
  struct Case {
    LoopType type;
    int loops;
    double at;
    float value, end;
  };
  for (const Case& c : {Case{LoopType::Restart, 3, 1.5, 5, 10}, Case{LoopType::BackAndForth, 2, 1.2, 8, 0},
                        Case{LoopType::Incremental, 3, 1.5, 15, 30}}) {
    TestRuntime game;
    float value = 0;
    int completed = 0;
    TweenNumber(0, 10, 1, [&](float x) { value = x; })
        .SetEase(Ease::Linear)
        .SetLoops(c.loops, c.type)
        .OnComplete([&] { ++completed; });
    game.Run(c.at);
    EXPECT_NEAR(value, c.value, 1e-3);
    game.Run(3);
    EXPECT_NEAR(value, c.end, 1e-3);
    EXPECT_EQ(completed, 1);
  }
}

TEST(Tween, OfNoLengthSetsItsEndAndCompletes) {
  TestRuntime game;
  float value = 0;
  bool completed = false;
  TweenNumber(0, 3, 0, [&](float x) { value = x; }).OnComplete([&] { completed = true; });
  game.Step(0.1f);
  EXPECT_EQ(value, 3);
  EXPECT_TRUE(completed);
}

TEST(Tween, DiesWithItsObjectBeforeDestroyReturns) {
  TestRuntime game;
  SceneObject* object = Spawn("object");
  SceneObject* other = Spawn("other");
  Tween move = MoveTo(*object, {1, 0, 0}, 1);
  Tween linked = TweenNumber(0, 1, 1, [](float) {}).Link(*other, true);
  game.Step(0.1f);
  other->SetActive(false);
  EXPECT_FALSE(linked.IsAlive());
  Destroy(object);
  EXPECT_FALSE(move.IsAlive());
  game.Run(0.3);
}

TEST(Tween, CannotBeginOnAnObjectThatEnds) {
  TestRuntime game;
  SceneObject* object = Spawn("object");
  Tween next;
  MoveTo(*object, {1, 0, 0}, 1).OnStopped([&] {
    next = MoveTo(*object, {0, 0, 0}, 1);
    throw std::runtime_error("boom");
  });
  Tween other = MoveTo(*object, {2, 0, 0}, 1);
  Destroy(object);
  EXPECT_FALSE(next.IsAlive());
  EXPECT_FALSE(other.IsAlive()) << "it hears of the end, whatever others throw";
  EXPECT_TRUE(game.HasLogged("boom"));
}

TEST(Tween, IsFoundByItsIdentity) {
  TestRuntime game;
  SceneObject* object = Spawn("object");
  float a = 0, b = 0;
  TweenNumber(0, 10, 1, [&](float x) { a = x; }).SetEase(Ease::Linear).SetId({object, "shake"}).Keep();
  TweenNumber(0, 10, 1, [&](float x) { b = x; }).SetEase(Ease::Linear).SetId(object);
  EXPECT_EQ(Tweens::Pause({object, "shake"}), 1);
  EXPECT_EQ(Tweens::SetTimeScale(object, 2), 1);
  game.Run(0.2);
  EXPECT_EQ(a, 0);
  EXPECT_NEAR(b, 4, 1e-4);
  EXPECT_EQ(Tweens::Stop(object), 1);
  TweenNumber(0, 10, 1, [&](float x) { b = x; }).SetEase(Ease::Linear).SetId(object);
  game.Run(0.2);
  EXPECT_NEAR(b, 4, 1e-4) << "the scale holds for later ones";
  Tweens::Complete({object, "shake"});
  EXPECT_EQ(a, 10);
  EXPECT_TRUE(Tweens::IsAlive({object, "shake"})) << "it was to be kept";
  Tweens::Stop({object, "shake"});
  EXPECT_FALSE(Tweens::IsAlive({object, "shake"}));
}

TEST(Tween, KeptOnesCanPlayAgain) {
  TestRuntime game;
  float a = 0;
  int completed = 0;
  Tween tween = TweenNumber(0, 10, 1, [&](float x) { a = x; }).SetEase(Ease::Linear).Keep();
  tween.OnComplete([&] { ++completed; });
  for (int i = 1; i <= 3; ++i) {
    game.Run(2);
    EXPECT_TRUE(tween.IsComplete());
    EXPECT_EQ(completed, i);
    tween.Restart();
    game.Run(0.5);
    EXPECT_NEAR(a, 5, 1e-4);
  }
}

TEST(Tween, CallbacksMayEndAnything) {
  TestRuntime game;
  SceneObject* object = Spawn("object");
  int completed = 0;
  Tween self;
  self = MoveTo(*object, {1, 0, 0}, 1).OnStep([&] { Destroy(object); }).OnComplete([&] { ++completed; });
  TweenNumber(0, 1, 1, [](float) { throw std::runtime_error("boom"); });
  game.Run(2);
  EXPECT_EQ(completed, 0);
  EXPECT_TRUE(game.HasLogged("boom"));
}

TEST(Tween, TurnsTheShortWayOrByAnyAngle) {
  TestRuntime game;
  SceneObject* object = Spawn("object");
  object->SetEuler({0, 350, 0});
  RotateTo(*object, glm::quat(1, 0, 0, 0), 1).SetEase(Ease::Linear);
  game.Run(0.5);
  EXPECT_NEAR(object->Euler().y, 355, 0.01);
  game.Run(0.5);
  RotateLocalBy(*object, {0, 720, 0}, 1).SetEase(Ease::Linear);
  game.Run(0.25, 0.05f);
  EXPECT_NEAR(object->Euler().y, 180, 0.1);
}

TEST(Sequence, PlaysItsPartsInOrderAndBack) {
  TestRuntime game;
  std::string calls;
  float a = 0, b = 0;
  Sequence sequence;
  sequence.AppendCall([&] { calls += "begin "; })
      .Append(TweenNumber(0, 10, 1, [&](float x) { a = x; }).SetEase(Ease::Linear))
      .Join(TweenNumber(0, 1, 0.5f, [&](float x) { b = x; }).SetEase(Ease::Linear).OnComplete([&] {
        calls += "b ";
      }))
      .AppendPause(0.5f)
      .AppendCall([&] { calls += "end "; })
      .SetLoops(2, LoopType::BackAndForth)
      .OnComplete([&] { calls += "complete"; });
  game.Run(0.5);
  EXPECT_NEAR(a, 5, 1e-3);
  EXPECT_NEAR(b, 1, 1e-3);
  game.Run(1);
  EXPECT_EQ(calls, "begin b end ");
  game.Run(1);
  EXPECT_NEAR(a, 5, 1e-3);
  game.Run(0.5);
  EXPECT_NEAR(a, 0, 1e-3);
  EXPECT_NEAR(b, 0, 1e-3);
  EXPECT_EQ(calls, "begin b end begin complete");
}

TEST(Sequence, LetsItsLastPartComplete) {
  TestRuntime game;
  int completed = 0;
  for (const float length : {0.15f, 0.2f, 1.05f}) {  // no float is exactly 0.05 more
    Sequence().Append(TweenNumber(0, 1, 0.05f, [](float) {})).Append(TweenNumber(0, 1, length, [](float) {
                                                                     }).OnComplete([&] { ++completed; }));
  }
  game.Run(2);
  EXPECT_EQ(completed, 3);
}

TEST(Sequence, GoesOnFromWhereItWasWhenIncremental) {
  TestRuntime game;
  SceneObject* object = Spawn("object");
  Sequence()
      .Append(MoveTo(*object, {1, 0, 0}, 0.5f).SetRelative().SetEase(Ease::Linear))
      .AppendPause(0.5f)
      .SetLoops(3, LoopType::Incremental);
  game.Run(1.5);
  EXPECT_NEAR(object->Position().x, 2, 1e-3);
  game.Run(2);
  EXPECT_NEAR(object->Position().x, 3, 1e-3);
  Sequence().Append(TweenNumber(0, 1, 1, [](float) {}));  // still playing when the game ends
}
