#include "utility/continuous/QuickTimer.h"

#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"

using namespace ElbrinExtra;

namespace {

struct Heard : engine::Object {
  void Start() { text += 's'; }
  void Complete() { text += 'c'; }
  std::string text;
};

}  // namespace

TEST(QuickTimer, RunsEachTimeItIsEnabledUntilItIsBlocked) {
  TestRuntime game;
  Heard heard;
  auto* timer = game.Spawn<QuickTimer>([&heard](QuickTimer& t) {
    t.delay = {0.5f, 0.5f};
    t.playOnce = true;
    t.onStart.Add<&Heard::Start>(&heard);
    t.onComplete.Add<&Heard::Complete>(&heard);
  });
  game.Run(0.4);
  EXPECT_EQ(heard.text, "");
  game.Run(0.3);
  EXPECT_EQ(heard.text, "s");
  timer->SetEnabled(false);
  timer->SetEnabled(true);  // anew, and only once
  game.Run(2);
  EXPECT_EQ(heard.text, "ssc");
  timer->Owner().SetActive(false);
  timer->Owner().SetActive(true);
  game.Run(2);
  EXPECT_EQ(heard.text, "ssc");
}

TEST(QuickTimer, CountsWholeFrames) {
  TestRuntime game;
  Heard heard;
  game.Spawn<QuickTimer>([&heard](QuickTimer& t) {
    t.delayType = t.timerType = WaitType::NextFrames;
    t.time = {2.5f, 2.5f};
    t.onComplete.Add<&Heard::Complete>(&heard);
  });
  int frames = 0;
  while (heard.text.empty() && frames < 10) {
    game.Step(0.1f);
    ++frames;
  }
  EXPECT_EQ(frames, 3);
}
