#include <gtest/gtest.h>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/DelayRunner.h"
#include "utility/runtime/ExecuteInNextFrame.h"
#include "utility/runtime/PeriodicTrigger.h"

using namespace engine;

namespace {

struct Diary : Object {
  std::string text;
  void Begin() { text += "begin "; }
  void Entry() { text += Format("{0} ", Time().frame); }
  void End() { text += "end"; }
};

}  // namespace

TEST(DelayRunner, GoesThroughItsWaits) {
  using Type = DelayRunner::Type;
  const struct {
    std::vector<DelayRunner::WaitEntry> waits;
    const char* text;  // with the frames in which entries end
  } cases[] = {
      {{}, "begin end"},
      {{{static_cast<Type>(7)}}, "begin 1 end"},
      {{{Type::NextFrame}, {Type::EndOfFrame}, {Type::NextFixedUpdate}}, "begin 2 2 3 end"},
      {{{Type::FrameCount, 4}, {Type::Seconds, 0, 0.5f}, {Type::Seconds, 0, 0.5f, true}}, "begin 4 9 14 end"},
  };
  for (const auto& one : cases) {
    TestRuntime game;
    game.Step(0.1f);
    Diary diary;
    auto* runner = game.Spawn<DelayRunner>([&](DelayRunner& r) {
      r.runOnEnable = true;
      r.waits = one.waits;
      r.events.onBegin.Add<&Diary::Begin>(&diary);
      r.events.onAfterEntry.Add<&Diary::Entry>(&diary);
      r.events.onEnd.Add<&Diary::End>(&diary);
    });
    game.Run(2.0);
    EXPECT_EQ(diary.text, one.text);
    runner->Owner().SetActive(false);
    runner->Run();
    EXPECT_EQ(diary.text, one.text);
  }
}

TEST(PeriodicTrigger, FiresWhenEnabledAndThenAtItsRate) {
  TestRuntime game;
  Diary diary;
  auto* trigger = game.Spawn<PeriodicTrigger>([&](PeriodicTrigger& t) {
    t.rate = 0.2f;
    t.action.Add<&Diary::Entry>(&diary);
  });
  EXPECT_EQ(diary.text, "0 ");
  game.Run(0.5);
  trigger->SetEnabled(false);
  game.Run(1.0);
  EXPECT_EQ(diary.text, "0 2 4 ");
}

TEST(ExecuteInNextFrame, CanBeCalledByName) {
  TestRuntime game;
  Diary diary;
  auto* later = game.Spawn<ExecuteInNextFrame>();
  later->onExecute.Add<&Diary::Entry>(&diary);
  const Accessor execute = TypeOf<ExecuteInNextFrame>().Find("Execute");
  execute.Call(later, {});
  EXPECT_EQ(diary.text, "");
  game.Run(0.5);
  EXPECT_EQ(diary.text, "1 ");
}
