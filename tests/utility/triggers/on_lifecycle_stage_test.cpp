#include "utility/triggers/OnLifecycleStage.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"

using namespace engine;
using ElbrinExtra::LifecycleStage;
using ElbrinExtra::OnLifecycleStage;

namespace {

struct StageDiary : Object {
  std::string text;
  void Awake() { text += "awake "; }
  void Enable() { text += "enable "; }
  void Start() { text += "start "; }
  void Disable() { text += "disable "; }
  void Destroy() { text += "destroy "; }
  void Pause() { text += "pause "; }
  void Resume() { text += "resume "; }
};

}  // namespace

TEST(OnLifecycleStage, TellsOfTheChosenStagesOnly) {
  constexpr auto kDefault = LifecycleStage::Awake | LifecycleStage::Enable;
  const struct {
    LifecycleStage stages;
    const char* text;
  } cases[] = {
      {kDefault, "awake enable enable "},
      {static_cast<LifecycleStage>(-1), "awake enable start pause resume disable enable disable destroy "},
      {LifecycleStage::AppPause | LifecycleStage::Destroy, "pause resume destroy "},
      {LifecycleStage::None, ""},
  };
  for (const auto& one : cases) {
    TestRuntime game;
    StageDiary diary;
    auto* teller = game.Spawn<OnLifecycleStage>([&](OnLifecycleStage& t) {
      if (one.stages != kDefault) t.stages = one.stages;
      t.onAwake.Add<&StageDiary::Awake>(&diary);
      t.onEnable.Add<&StageDiary::Enable>(&diary);
      t.onStart.Add<&StageDiary::Start>(&diary);
      t.onDisable.Add<&StageDiary::Disable>(&diary);
      t.onDestroy.Add<&StageDiary::Destroy>(&diary);
      t.onAppPause.Add<&StageDiary::Pause>(&diary);
      t.onAppResume.Add<&StageDiary::Resume>(&diary);
    });
    game.Run(0.3);
    game.Pause(true);
    game.Pause(false);
    teller->Owner().SetActive(false);
    teller->Owner().SetActive(true);
    Destroy(&teller->Owner());
    EXPECT_EQ(diary.text, one.text);
  }
}
