#include "utility/presentation/TransitionOverlay.h"

#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/time/FrameTime.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

class Curtain : public ElbrinExtra::TransitionOverlay {
 public:
  std::string text;
  std::string Take() { return std::exchange(text, ""); }
  void Write(const char* what) { text += Format("{0}:{1:0.#} ", what, Time().realNow); }
  Routine Change() {
    Write("change");
    co_await RealSeconds(1);
  }

 protected:
  void OnStartTransition() override { Write("start"); }
  Routine TransitionIn(float time, bool) override {
    co_await RealSeconds(time);
    Write("covered");
  }
  Routine TransitionOut(float time, bool) override {
    co_await RealSeconds(time);
    Write("open");
  }
  void OnEndTransition() override { Write("end"); }
};

}  // namespace

TEST(TransitionOverlay, CoversChangesAndUncovers) {
  TestRuntime game;
  auto* curtain = game.Spawn<Curtain>();
  Time().scale = 0;
  curtain->Transition([curtain] { return curtain->Change(); }, 1, 2, 3, 1, true);
  EXPECT_TRUE(curtain->Transitioning());
  curtain->Transition({}, 0, 0);
  EXPECT_TRUE(game.HasLogged("Already transitioning"));
  game.Run(10);
  EXPECT_EQ(curtain->Take(), "start:0 covered:1 change:4 open:8 end:8 ");
  EXPECT_FALSE(curtain->Transitioning());
}

TEST(TransitionOverlay, CanBeUsedAgainAfterItWasHidden) {
  TestRuntime game;
  auto* curtain = game.Spawn<Curtain>();
  curtain->Transition({}, 1, 1);
  curtain->Owner().SetActive(false);
  EXPECT_FALSE(curtain->Transitioning());
  curtain->Owner().SetActive(true);
  curtain->Take();
  curtain->Transition({}, 1, 1);
  game.Run(3);
  EXPECT_EQ(curtain->Take(), "start:0 covered:1 open:2 end:2 ");
}
