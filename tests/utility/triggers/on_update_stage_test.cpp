#include "utility/triggers/OnUpdateStage.h"

#include <gtest/gtest.h>

#include "engine/text/Format.h"
#include "tests/TestRuntime.h"

using namespace engine;
using ElbrinExtra::LifecycleStage;
using ElbrinExtra::OnUpdateStage;

namespace {

struct UpdateDiary : Object {
  std::string text;
  void Update(float dt) { text += Format("update {0} ", dt); }
  void Late(float dt) { text += Format("late {0} ", dt); }
  void Fixed(float dt) { text += Format("fixed {0} ", dt); }
  void Interval(float seconds) { text += Format("interval {0} ", seconds); }
};

}  // namespace

TEST(OnUpdateStage, TellsOfThePassesThatItIsAskedFor) {
  const struct {
    LifecycleStage stages;
    const char* text;  // in a frame of 0.25 s, with physics steps of 0.125 s
  } cases[] = {
      {LifecycleStage::Update, "update 0.25 "},
      {LifecycleStage::LateUpdate, "late 0.25 "},
      {LifecycleStage::FixedUpdate, "fixed 0.125 fixed 0.125 "},
      {static_cast<LifecycleStage>(-1), "fixed 0.125 fixed 0.125 update 0.25 late 0.25 "},
      {LifecycleStage::None, "interval 2 "},
  };
  for (const auto& one : cases) {
    TestRuntime game;
    Time().physicsStep = 0.125f;
    UpdateDiary diary;
    auto* teller = game.Spawn<OnUpdateStage>([&](OnUpdateStage& t) {
      t.stages = one.stages;
      t.interval = one.stages == LifecycleStage::None;
      t.intervalSeconds = 2;
      t.onUpdate.Add<&UpdateDiary::Update>(&diary);
      t.onLateUpdate.Add<&UpdateDiary::Late>(&diary);
      t.onFixedUpdate.Add<&UpdateDiary::Fixed>(&diary);
      t.onIntervalUpdate.Add<&UpdateDiary::Interval>(&diary);
    });
    game.Step(0.25f);
    EXPECT_EQ(diary.text, one.text);
    teller->SetEnabled(false);
    game.Run(4, 0.25f);
    EXPECT_EQ(diary.text, one.text);
  }
}
