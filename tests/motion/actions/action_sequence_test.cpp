#include "motion/actions/ActionSequence.h"

#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "motion/actions/ASAction.h"
#include "motion/actions/ASDelay.h"
#include "motion/actions/ASParallel.h"
#include "motion/actions/ASRandom.h"
#include "motion/actions/ASSequential.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra::ActionSequence;
using Script = ElbrinExtra::ActionSequence::ActionSequence;

namespace {

struct Diary : Object {
  std::string text;
  std::string Take() { return std::exchange(text, ""); }
};

/// Writes into the diary what becomes of an action.
struct Note : Object {
  Diary* diary;
  std::string name;
  void BeforeBegin() { diary->text += "(" + name; }
  void Begin() { diary->text += name; }
  void Finish() { diary->text += name + ")"; }
  void Stop() { diary->text += name + "!"; }
};

class ActionTest : public testing::Test {
 protected:
  template <class T> T* Add(const char* name, std::function<void(T&)> setup = {}) {
    T* action = game.Spawn<T>([&](T& a) {
      if (setup) setup(a);
    });
    Note& note = *notes.emplace_back(std::make_unique<Note>());
    note.diary = &diary;
    note.name = name;
    action->events.beforeBegin.template Add<&Note::BeforeBegin>(&note);
    action->events.onBegin.template Add<&Note::Begin>(&note);
    action->events.onFinish.template Add<&Note::Finish>(&note);
    action->events.onStop.template Add<&Note::Stop>(&note);
    return action;
  }
  ASDelay* Delay(const char* name, float time) {
    return Add<ASDelay>(name, [time](ASDelay& delay) { delay.time = time; });
  }

  TestRuntime game;
  Diary diary;
  std::vector<std::unique_ptr<Note>> notes;
};

}  // namespace

TEST_F(ActionTest, ScriptRunsItsActionsInOrder) {
  auto* script = game.Spawn<Script>([&](Script& s) {
    s.loop = false;
    s.actions = {nullptr,       Add<ASAction>("a"), Delay("b", 1), nullptr,
                 Delay("c", 0), Add<ASAction>("d"), nullptr};
  });
  EXPECT_FALSE(script->IsRunning());
  game.Step(0.1f);
  EXPECT_EQ(diary.Take(), "(aaa)(bb");
  EXPECT_EQ(script->CurrentAction(), script->actions[2].Get());
  game.Run(1);
  EXPECT_EQ(diary.Take(), "b)(cc)(ddd)c");  // c ends inside its own begin
  EXPECT_FALSE(script->IsRunning());
  EXPECT_EQ(script->CurrentAction(), nullptr);
  game.Run(1);
  EXPECT_EQ(diary.Take(), "");
}

TEST_F(ActionTest, ScriptGoesRoundUntilItIsStopped) {
  auto* script = game.Spawn<Script>([&](Script& s) { s.actions = {Add<ASAction>("a"), Delay("b", 0.3f)}; });
  game.Run(1);
  EXPECT_EQ(diary.Take(), "(aaa)(bbb)(aaa)(bbb)(aaa)(bbb)(aaa)(bb");
  script->Stop();
  EXPECT_EQ(diary.Take(), "b!");
  game.Run(1);
  EXPECT_EQ(diary.Take(), "");
  script->Begin();
  script->Begin();
  EXPECT_EQ(diary.Take(), "(aaa)(bb");
}

TEST_F(ActionTest, ScriptWithoutPausesTakesOneRoundAFrame) {
  auto* script = game.Spawn<Script>([&](Script& s) { s.actions = {Add<ASAction>("a"), Delay("b", 0)}; });
  const std::string round = "(aaa)(bb)b";
  game.Run(0.3);
  EXPECT_EQ(diary.Take(), round + round + round);
  script->Owner().SetActive(false);
  game.Run(0.3);
  script->Owner().SetActive(true);
  EXPECT_EQ(diary.Take(), "");
  game.Run(0.2);
  EXPECT_EQ(diary.Take(), round + round);
  script->Stop();
  game.Run(0.3);
  EXPECT_EQ(diary.Take(), "");
}

TEST_F(ActionTest, SequentialStopsWhatItRuns) {
  auto* sequential = Add<ASSequential>("s", [&](ASSequential& s) {
    s.actions = {Delay("a", 0.2f), Delay("b", 0.2f), Delay("c", 1)};
  });
  sequential->Begin();
  game.Run(0.3);
  EXPECT_EQ(diary.Take(), "(s(aasa)(bb");
  sequential->Stop();
  game.Run(2);
  EXPECT_EQ(diary.Take(), "b!s!");
  Add<ASSequential>("e")->Begin();
  EXPECT_EQ(diary.Take(), "(ee)e");
  sequential->events.beforeBegin.Add<&ActionSequencee::Stop>(sequential);
  sequential->Begin();
  game.Run(2);
  EXPECT_EQ(diary.Take(), "(ss!") << "stopped before it has begun, it begins nothing";
}

TEST_F(ActionTest, ParallelEndsWithThoseThatItWaitsFor) {
  using Finish = ASParallel::FinishCondition;
  const struct {
    Finish condition;
    float first, second;
    const char* text;
  } cases[] = {
      {Finish::All, 0.2f, 0.4f, "(p(aa(bbpa)b)p)"},   {Finish::All, 0, 0, "(p(aa)a(bb)bp)p"},
      {Finish::Any, 0.2f, 0.4f, "(p(aa(bbpa)p)b)"},   {Finish::Any, 0, 0.4f, "(p(aa)a(bbp)pb)"},
      {Finish::First, 0.4f, 0.2f, "(p(aa(bbpb)a)p)"}, {Finish::First, 0, 0.2f, "(p(aa)a(bbp)pb)"},
  };
  for (const auto& one : cases) {
    auto* parallel = Add<ASParallel>("p", [&](ASParallel& p) {
      p.finishCondition = one.condition;
      p.actions = {nullptr, Delay("a", one.first), Delay("b", one.second)};
    });
    parallel->Begin();
    game.Run(1);
    EXPECT_EQ(diary.Take(), one.text);
  }
  auto* parallel = Add<ASParallel>("p", [&](ASParallel& p) { p.actions = {Delay("a", 0), Delay("b", 1)}; });
  parallel->Begin();
  parallel->Stop();
  game.Run(2);
  EXPECT_EQ(diary.Take(), "(p(aa)a(bbpb!p!");
  Add<ASParallel>("e")->Begin();
  EXPECT_EQ(diary.Take(), "(ee)e");
}

TEST_F(ActionTest, RandomKeepsItsPickOnlyIfItIsTold) {
  for (const bool rerolls : {true, false}) {
    auto* random = Add<ASRandom>("", [&](ASRandom& r) {
      r.rerollEverytime = r.rerollOnEnable = rerolls;
      r.actions = {Add<ASAction>("a"), nullptr, Add<ASAction>("b"), Add<ASAction>("c")};
    });
    for (int run = 0; run < 100; ++run) random->Begin();
    const std::string text = diary.Take();
    const auto has = [&text](const char* name) { return text.find(name) != std::string::npos; };
    EXPECT_EQ(has("a") + has("b") + has("c"), rerolls ? 3 : 1);
    EXPECT_EQ(std::count(text.begin(), text.end(), ')'), 200);
  }
  Add<ASRandom>("e")->Begin();
  EXPECT_EQ(diary.Take(), "(ee)e");
}

TEST_F(ActionTest, DelayCountsTheTimeInWhichItIsSeen) {
  for (const bool realtime : {false, true}) {
    auto* delay = Delay("d", 1);
    delay->realtime = realtime;
    delay->Begin();
    Time().scale = 0;
    game.Run(0.3);
    Time().scale = 1;
    game.Run(0.2);
    for (const bool wholeObject : {true, false}) {
      wholeObject ? delay->Owner().SetActive(false) : delay->SetEnabled(false);
      game.Run(2);
      wholeObject ? delay->Owner().SetActive(true) : delay->SetEnabled(true);
    }
    EXPECT_NEAR(*delay->RemainingTime(), realtime ? 0.5 : 0.8, 1e-5);
    game.Run(realtime ? 0.4 : 0.7);
    EXPECT_TRUE(delay->IsRunning());
    game.Step(0.1f);
    EXPECT_TRUE(delay->IsFinished());
    EXPECT_EQ(diary.Take(), "(ddd)");
  }
}
