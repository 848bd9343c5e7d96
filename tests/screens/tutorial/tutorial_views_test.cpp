#include <gtest/gtest.h>

#include "engine/canvas/Canvas.h"
#include "engine/reflect/Describe.h"
#include "screens/common/TutorialPhaseView.h"
#include "screens/tutorial/TutorialUIForcePressFollower.h"
#include "screens/tutorial/TutorialUIValues.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "ui/framework/popups/PopupController.h"
#include "utility/runtime/EventDispatcher.h"

namespace {

struct Ear : engine::Object {
  void OnPhase(TutorialPhase* phase) { heard += phase->IsShowing() ? "shown " : "gone "; }
  void OnData(Corvane::IDataProvider&, std::int32_t, const engine::Value&) { ++changes; }
  void OnValue(int category, double value) { heard += std::to_string(category) + (value > 0 ? "+ " : "- "); }
  std::string Take() { return std::exchange(heard, {}); }
  std::string heard;
  int changes = 0;
};

struct Note : Corvane::Popup {
  DESCRIBED(Note, Corvane::Popup)
};
DESCRIBE(Note) {}
struct OtherNote : Corvane::Popup {
  DESCRIBED(OtherNote, Corvane::Popup)
};
DESCRIBE(OtherNote) {}

}  // namespace

TEST(TutorialPhaseView, TellsWhatBecomesOfItsPhase) {
  TestRuntime game;
  Ear ear;
  auto phase = engine::Make<TutorialPhase>();
  auto* view = game.Spawn<TutorialPhaseView>([&](TutorialPhaseView& one) {
    one.phase = phase.get();
    one.checkShowOnEnable = one.onlyCompleteWhenShowing = true;
    one.onShow.Add<&Ear::OnPhase>(&ear);
    one.DataChanged.Add<&Ear::OnData>(&ear);
  });
  view->CompletePhase();
  EXPECT_FALSE(phase->IsCompleted()) << "it does not show yet";
  phase->Show();
  EXPECT_EQ(ear.Take(), "shown ");
  view->Owner().SetActive(false);
  phase->Hide();
  phase->Show();
  EXPECT_EQ(ear.Take(), "");
  view->Owner().SetActive(true);
  EXPECT_EQ(ear.Take(), "shown ");
  const int before = ear.changes;
  EventDispatcher::Instance().Dispatch(Corvane::EventType::LanguageChanged);
  EXPECT_EQ(ear.changes, before + 1);
  view->CompletePhase();
  EXPECT_TRUE(phase->IsCompleted());
}

TEST(TutorialUIForcePress, LiesOnTheButtonThatWasAskedForLast) {
  TestRuntime game;
  using Follower = TutorialUIForcePressFollower;
  const auto rect = [&game] { return game.Spawn<engine::RectTransform>(); };
  auto *a = rect(), *b = rect();
  auto* frame = game.Spawn<ElbrinExtra::RectTransformFollower>();
  game.Spawn<Follower>([frame](Follower& one) { one.follower = frame; });
  for (auto* one : {a, b, a}) Follower::RegisterForce(one);
  EXPECT_EQ(frame->target, a);
  Follower::UnregisterForce(a);
  EXPECT_EQ(frame->target, b);
  Follower::RegisterForce(a);
  engine::Destroy(&a->Owner());
  EXPECT_EQ(Follower::CurrentForceRect(), b) << "the other button is gone";
}

TEST(TutorialUIValues, SeeNoGapBetweenTwoPopups) {
  TestRuntime game;
  Ear ear;
  engine::SceneObject* layer = engine::Spawn("popups", nullptr, false);
  layer->Add<Corvane::PopupContainer>();
  layer->Add<Corvane::PopupController>()->popups = {engine::Spawn("note", layer, false)->Add<Note>(),
                                                    engine::Spawn("other", layer, false)->Add<OtherNote>()};
  layer->SetActive(true);
  auto* values = game.Spawn<TutorialUIValues>();
  values->ValueChanged.Add<&Ear::OnValue>(&ear);
  auto& popups = *Corvane::PopupController::Instance();
  Corvane::Popup* first = popups.Show<Note>(false);
  EXPECT_EQ(ear.Take(), "0+ ");
  first->Dismiss(false);
  Corvane::Popup* second = popups.Show<OtherNote>(false);
  game.Step(0.1f);
  EXPECT_EQ(ear.Take(), "");
  second->Dismiss(false);
  game.Step(0.1f);
  EXPECT_EQ(ear.Take(), "0- ");
}
