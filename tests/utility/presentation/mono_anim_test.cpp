#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/AMonoTransformAnim.h"
#include "utility/presentation/MonoAnimRunner.h"
#include "utility/presentation/MonoFaders.h"
#include "utility/presentation/MonoPunch.h"
#include "utility/presentation/MonoValueRuns.h"
#include "utility/presentation/MonoWait.h"

using namespace engine;
using namespace ElbrinExtra;
using namespace ElbrinExtra::MonoAnim;

namespace {

/// Writes down the events of an animation: s, c, r and x for start, complete, revert and stop.
class Events : public Object {
 public:
  explicit Events(AMonoAnim& anim) {
    AMonoAnim::ConfigEvent& events = anim.EventConfig();
    events.onStart.Add<&Events::Start>(this);
    events.onComplete.Add<&Events::Complete>(this);
    events.onRevert.Add<&Events::Revert>(this);
    events.onStop.Add<&Events::Stop>(this);
  }
  std::string seen;

 private:
  void Start() { seen += 's'; }
  void Complete() { seen += 'c'; }
  void Revert() { seen += 'r'; }
  void Stop() { seen += 'x'; }
};

class MonoAnimTest : public testing::Test {
 protected:
  TestRuntime game;
};

TEST_F(MonoAnimTest, RevertRestoresAndStopLeavesAlsoAfterTheEnd) {
  auto* move = game.Spawn<MonoTranslate>();
  move->AnimConfig().target = {4, 0, 0};
  move->TweenConfig().easing = {EaseType::Ease, Ease::Linear, {}};
  Events events(*move);
  SceneObject& object = move->Owner();
  move->Revert();
  move->Stop();
  EXPECT_EQ(events.seen, "");
  move->Run();
  game.Run(0.4, 0.05f);
  EXPECT_EQ(object.LocalPosition().x, 4);
  EXPECT_EQ(events.seen, "sc");
  move->Run();  // a finished one still counts as running
  EXPECT_EQ(object.LocalPosition().x, 0);
  game.Run(0.125, 0.0125f);
  EXPECT_NEAR(object.LocalPosition().x, 2, 0.21f);
  move->Stop();
  const float stopped = object.LocalPosition().x;
  game.Run(0.5);
  EXPECT_EQ(object.LocalPosition().x, stopped);
  EXPECT_EQ(events.seen, "scrsx");
}

TEST_F(MonoAnimTest, MovesOnlyTheChosenAxesWithOneTweenEach) {
  using ElbrinExtra::Axis;
  const struct {
    Axis axis;
    glm::vec3 end;
    const char* events;
  } cases[] = {{Axis::Y, {1, 7, 1}, "sc"},
               {Axis::X | Axis::Z, {5, 1, 9}, "sscc"},
               {static_cast<Axis>(0), {1, 1, 1}, ""},
               {static_cast<Axis>(-1), {5, 7, 9}, "sc"}};
  for (const auto& c : cases) {
    auto* move = game.Spawn<MonoTranslate>();
    move->Owner().SetLocalPosition({1, 1, 1});
    move->AnimConfig().target = {5, 7, 9};
    move->AnimConfig().axis = c.axis;
    Events events(*move);
    move->Run();
    game.Run(0.5);
    EXPECT_EQ(move->Owner().LocalPosition(), c.end);
    EXPECT_EQ(events.seen, c.events);
  }
}

TEST_F(MonoAnimTest, RelativeWithFromCountsFromTheCurrentValue) {
  auto* scale = game.Spawn<MonoScale>();
  scale->AnimConfig().useFrom = scale->TweenConfig().relative = true;
  scale->AnimConfig().target = glm::vec3(0.2f);
  scale->AnimConfig().from = glm::vec3(-0.5f);
  scale->Run();
  EXPECT_EQ(scale->Owner().LocalScale(), glm::vec3(0.5f));
  game.Run(0.5);
  EXPECT_NEAR(scale->Owner().LocalScale().x, 1.2f, 1e-5f);
  scale->Revert();
  EXPECT_EQ(scale->Owner().LocalScale(), glm::vec3(1));
}

TEST_F(MonoAnimTest, WaitsCountScaledTimeAndStayPaused) {
  auto* wait = game.Spawn<MonoWait>();
  Events events(*wait);
  wait->Run();
  EXPECT_EQ(events.seen, "s");
  engine::Time().scale = 0;
  game.Run(1);
  EXPECT_EQ(events.seen, "s");
  engine::Time().scale = 1;
  game.Run(0.25, 0.05f);
  EXPECT_EQ(events.seen, "sc");
  wait->Pause();
  wait->Run();
  game.Run(1);
  EXPECT_EQ(events.seen, "scrs");
  wait->Resume();
  game.Run(1);
  EXPECT_EQ(events.seen, "scrsc");
}

TEST_F(MonoAnimTest, StartsAfterItsDelayAndWithItsComponent) {
  auto* run = game.Spawn<MonoFloatRun>([](MonoFloatRun& r) {
    r.BaseConfig().runOnEnable = r.BaseConfig().revertOnDisable = true;
    r.TweenConfig().delay = 0.5f;
    r.AnimConfig().start = 2;
    r.AnimConfig().end = 4;
  });
  Events events(*run);
  game.Run(0.4);
  EXPECT_EQ(events.seen, "");
  game.Run(0.5);
  EXPECT_EQ(events.seen, "sc");
  EXPECT_EQ(run->LatestValue(), 4);
  run->SetEnabled(false);
  EXPECT_EQ(run->LatestValue(), 2);
  EXPECT_EQ(events.seen, "scr");
}

TEST_F(MonoAnimTest, PunchRestoresWhatItPunched) {
  auto* punch = game.Spawn<MonoPunch>();
  punch->AnimConfig().transformProperty = static_cast<TransformProperty>(5);
  Events events(*punch);
  punch->Run();
  game.Run(0.1, 0.05f);
  SceneObject& object = punch->Owner();
  EXPECT_NE(object.LocalScale(), glm::vec3(1));
  EXPECT_NE(object.LocalPosition(), glm::vec3(0));
  object.SetLocalEuler({0, 30, 0});
  punch->Revert();
  EXPECT_EQ(object.LocalScale(), glm::vec3(1));
  EXPECT_EQ(object.LocalPosition(), glm::vec3(0));
  EXPECT_NEAR(object.LocalEuler().y, 30, 1e-3f);
  EXPECT_EQ(events.seen, "ssr");
}

TEST_F(MonoAnimTest, GroupsReactOnlyWhenTheyAreFullyThere) {
  auto* fader = game.Spawn<MonoCanvasGroupFader>();
  Events events(*fader);
  fader->Run();  // without a group
  fader->Revert();
  EXPECT_EQ(events.seen, "r");
  auto* group = fader->Owner().Add<CanvasGroup>();
  group->SetAlpha(0);
  fader->AnimConfig().onlyAtOneAlpha = CGOption::Interactable;
  fader->Run();
  game.Run(0.2, 0.05f);
  EXPECT_FALSE(group->Interactable());
  game.Run(0.2, 0.05f);
  EXPECT_TRUE(group->Interactable());
  fader->Revert();
  EXPECT_EQ(group->Alpha(), 0);
  EXPECT_FALSE(group->Interactable());
  EXPECT_TRUE(group->BlocksHits());
}

TEST_F(MonoAnimTest, TagsAreSplitAndComparedWhole) {
  auto* anim = game.Spawn<MonoWait>();
  anim->BaseConfig().tags = "a, b;c";
  for (const char* tag : {"a", "b", "c", ""}) EXPECT_TRUE(anim->IsTagged(tag)) << tag;
  for (const char* tag : {"A", "b;c", "d"}) EXPECT_FALSE(anim->IsTagged(tag)) << tag;
  EXPECT_TRUE(anim->IsTagged(LogicOperatorType::OR, {"d", "a"}));
  EXPECT_FALSE(anim->IsTagged(LogicOperatorType::AND, {"d", "a"}));
  EXPECT_FALSE(anim->IsTagged(LogicOperatorType::XOR, {"a", "b"}));
  EXPECT_FALSE(anim->IsTagged(LogicOperatorType::AND, {}));
}

TEST_F(MonoAnimTest, RunnerDrivesThoseWithItsTag) {
  auto* runner = game.Spawn<MonoAnimRunner>();
  SceneObject* child = Spawn("child", &runner->Owner());
  auto *plain = child->Add<MonoWait>(), *tagged = child->Add<MonoWait>();
  tagged->BaseConfig().tags = "built";
  Events ofPlain(*plain), ofTagged(*tagged);
  runner->Run();  // no tag is an empty tag
  EXPECT_EQ(ofPlain.seen + "|" + ofTagged.seen, "s|");
  runner->animTag = "built";
  runner->Run();
  runner->Stop();
  EXPECT_EQ(ofPlain.seen + "|" + ofTagged.seen, "s|sx");
  runner->RunAll();
  EXPECT_EQ(ofPlain.seen + "|" + ofTagged.seen, "srs|sxs");
  int count = 0;
  MonoAnimRunner::Iterate(runner->Owner(), "", true, [&count](AMonoAnim&) { ++count; });
  EXPECT_EQ(count, 2);
}

}  // namespace
