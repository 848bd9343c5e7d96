/*
 * Plays touches on a test canvas and checks which components hear of them, in which order, and
 * which touches are held back. Handlers append words to a string or add up distances, and the
 * tests compare these after presses, moves, releases and stretches of game time. The later tests
 * leave the handlers aside: one asks the canvas directly what lies at a point, the other counts
 * what a button calls. Points are counted from the middle of the canvas, and a rectangle is given
 * by its centre and size, so one of width 100 at 0 reaches from -50 to 50.
 */
#include "engine/canvas/EventSystem.h"

#include <gtest/gtest.h>

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/ScrollRect.h"
#include "tests/engine/canvas/TestCanvas.h"

using namespace engine;

namespace {

/// Writes down what reaches it.
class Recorder final : public Component,
                       public IPointerEnterHandler,
                       public IPointerExitHandler,
                       public IPointerDownHandler,
                       public IPointerUpHandler,
                       public IPointerClickHandler,
                       public IDropHandler {
 public:
  void OnPointerEnter(const PointerEvent&) override { heard += "enter "; }
  void OnPointerExit(const PointerEvent&) override { heard += "exit "; }
  void OnPointerDown(const PointerEvent&) override { heard += "down "; }
  void OnPointerUp(const PointerEvent&) override { heard += "up "; }
  void OnPointerClick(const PointerEvent&) override { heard += "click "; }
  void OnDrop(const PointerEvent&) override { heard += "drop "; }
  // Hands over the words and leaves the string empty, so an expectation covers what came since the
  // last Take. A forgotten Take would carry old words into the next check.
  std::string Take() { return std::exchange(heard, {}); }
  std::string heard;
};

class Dragged final : public Component,
                      public IBeginDragHandler,
                      public IDragHandler,
                      public IEndDragHandler {
 public:
  void OnBeginDrag(const PointerEvent&) override { heard += "begin "; }
  // Adds up the steps, so the test can check the whole distance without knowing how many drag
  // events it was split into.
  void OnDrag(const PointerEvent& event) override { way += event.delta; }
  void OnEndDrag(const PointerEvent&) override { heard += "end "; }
  std::string heard;
  glm::vec2 way{0};
};

/// Gives its place to something else.
class Opener final : public Component, public IPointerClickHandler {
 public:
  void OnPointerClick(const PointerEvent&) override {
    // Hides itself before it shows the other, so the two do not share the place. With next unset
    // the place is simply left empty.
    Owner().SetActive(false);
    if (next) next->SetActive(true);
  }
  Ref<SceneObject> next;
};

class EventsTest : public testing::Test {
 protected:
  // The result is dropped, as the call is made for its effect. Members are constructed before this
  // body runs, so the canvas already exists by then.
  EventsTest() { EventSystem::Current(); }
  TestCanvas game;
};

}  // namespace

TEST_F(EventsTest, ReachTheObjectUnderTheFingerAndThoseAbove) {
  Image& panel = game.AddImage({0, 0}, {200, 200});
  auto* recorder = panel.Owner().Add<Recorder>();
  game.AddImage({0, 0}, {50, 50}, &panel.Owner());  // a child that answers nothing
  // The finger lands on the child, which reaches from -25 to 25. It has no handler, so the events
  // go up to the recorder on the panel.
  game.Press({10, 10});
  EXPECT_EQ(recorder->Take(), "enter down ");
  EXPECT_TRUE(Input::Current().Find(0)->beganOverInterface);
  // Leaves the child but stays on the panel, which ends at 100. The same recorder answers for
  // both, so it hears neither an exit nor a second enter.
  game.Move({90, 10});
  EXPECT_EQ(recorder->Take(), "");
  game.Release();
  EXPECT_EQ(recorder->Take(), "up click exit ");

  game.Press({10, 10});
  // 150 lies beyond the panel. The press still belongs to the panel, so it hears the up later, but
  // no click, since the finger is no longer over it. Where the touch began stays true while where
  // it is now turns false.
  game.Move({150, 10});
  EXPECT_EQ(recorder->Take(), "enter down exit ");
  EXPECT_TRUE(Input::Current().Find(0)->beganOverInterface);
  EXPECT_FALSE(Input::Current().Find(0)->isOverInterface);
  game.Release();
  EXPECT_EQ(recorder->Take(), "up ");
  game.Press({150, 10});
  EXPECT_FALSE(Input::Current().Find(0)->beganOverInterface);
  game.Release();

  SceneObject& row = game.AddRect({0, 300}, {100, 100}).Owner();  // shows nothing by itself
  recorder = row.Add<Recorder>();
  Image& shown = game.AddImage({0, 0}, {100, 100}, &row);
  game.Press({0, 300});
  // Removes what was hit while the finger is down. The row draws nothing that could be hit in its
  // place, so after the next frame the recorder has heard an exit, and no up.
  Destroy(&shown.Owner());
  game.Step(TestCanvas::kFrame);
  EXPECT_EQ(recorder->Take(), "enter down exit ");
}

TEST_F(EventsTest, TakeTheSecondOfTwoQuickTapsForTheSameThing) {
  auto* buy = game.AddImage({0, 0}, {100, 100}).Owner().Add<Recorder>();
  auto* other = game.AddImage({200, 0}, {100, 100}).Owner().Add<Recorder>();
  auto* neighbour = game.AddImage({230, 0}, {20, 100}).Owner().Add<Recorder>();
  auto* open = game.AddImage({0, 0}, {100, 100}).Owner().Add<Opener>();
  // Sets up a fresh swap: waits until earlier taps lie well back, shows the opener, hides the buy
  // image and taps. The opener then gives way to whatever next names, and Take throws away what
  // was heard on the way.
  const auto again = [&] {
    game.Run(0.5);
    open->Owner().SetActive(true);
    buy->Owner().SetActive(false);
    game.Tap({0, 0});
    buy->Take();
  };
  open->next = &buy->Owner();
  again();
  // Comes right after the tap that made the buy image appear under the finger. The touch enters
  // and leaves it but does not press it.
  game.Tap({20, 0});
  EXPECT_EQ(buy->Take(), "enter exit ") << "it was not there";
  // 200 hits the wide image, 230 the narrow one lying over it from 220 to 240. Both were on view
  // before the first of the two taps, so the quick second one counts in full.
  game.Tap({200, 0});
  game.Tap({230, 0});
  EXPECT_EQ(other->Take() + neighbour->Take(), "enter down up click exit enter down up click exit ")
      << "these were";
  game.Run(0.3);
  for (int i = 0; i < 3; ++i) game.Tap({0, 0});
  EXPECT_EQ(buy->Take(), "enter down up click exit enter down up click exit enter down up click exit ");

  game.Run(0.5);
  game.Tap({0, 0});
  // Tells the system that what was just pressed now means something else. The next quick tap is
  // then treated like one on a newly shown object, although the object is the same.
  EventSystem::Current().ExchangePressed();  // it buys something else from now on
  game.Tap({0, 0});
  EXPECT_EQ(buy->Take(), "enter down up click exit enter exit ");

  again();
  // One second passes, but in a single frame. That does not count as time in which the player
  // could have seen the new image, so the tap is still held back.
  game.Step(1);  // what was opened took long to draw
  game.Tap({0, 0});
  EXPECT_EQ(buy->Take(), "enter exit ");

  // Reads the flag while the finger is down, before the release ends the touch.
  const auto onlyDrags = [&] {
    game.Press({0, 0});
    const bool only = Input::Current().Find(0)->onlyDrags;
    game.Release();
    return only;
  };
  // Now the opener uncovers bare world instead of another image. A press right after it may only
  // drag, and 0.3 seconds later a press is an ordinary one again.
  open->next = nullptr;
  again();
  EXPECT_TRUE(onlyDrags()) << "the world behind it";
  game.Run(0.3);
  EXPECT_FALSE(onlyDrags());
  // The reverse case: the last press went to the world, and then the image appears at that place.
  buy->Owner().SetActive(true);
  game.Tap({0, 0});
  EXPECT_EQ(buy->Take(), "enter exit ") << "the world has opened it";
}

TEST_F(EventsTest, DragsAndDrops) {
  auto* dragged = game.AddImage({0, 0}, {100, 100}).Owner().Add<Dragged>();
  auto* target = game.AddImage({200, 0}, {100, 100}).Owner().Add<Recorder>();
  game.Press({0, 0});
  game.Move({5, 0});
  EXPECT_EQ(dragged->heard, "");  // still a tap
  game.Move({100, 0});
  game.Move({200, 0});
  EXPECT_EQ(dragged->heard, "begin ");
  // The first 5 units were still a tap and are not made up for afterwards: 95 for the move to 100
  // and 100 for the move to 200 make 195.
  EXPECT_EQ(dragged->way, glm::vec2(195, 0));
  game.Release();
  EXPECT_EQ(dragged->heard, "begin end ");
  // The target hears an enter, as the finger came over it during the drag, and the drop on
  // release. It hears no down, up or click, because the press began elsewhere.
  EXPECT_EQ(target->Take(), "enter drop exit ");
}

TEST_F(EventsTest, MissWhatIsCoveredMaskedOrSwitchedOff) {
  Image& under = game.AddImage({0, 0}, {100, 100});
  const auto hit = [](glm::vec2 at) { return Canvas::HitAt(at + TestCanvas::kMiddle); };
  EXPECT_EQ(hit({45, 0}), &under);
  EXPECT_EQ(hit({55, 0}), nullptr);
  // The margin widens the half width from 50 to 60, so 55 now hits.
  under.hitMargin = 10;
  EXPECT_EQ(hit({55, 0}), &under);

  Image& over = game.AddImage({0, 0}, {100, 100});
  EXPECT_EQ(hit({0, 0}), &over);
  over.hitTarget = false;
  EXPECT_EQ(hit({0, 0}), &under);
  // Put back first, so that the group alone explains why the next hit falls through.
  over.hitTarget = true;
  auto* group = over.Owner().Add<CanvasGroup>();
  group->SetBlocksHits(false);
  EXPECT_EQ(hit({0, 0}), &under);
  over.Owner().SetActive(false);

  Canvas* above = Spawn("above", &game.canvas->Owner())->Add<Canvas>([](Canvas& c) {
    c.SetOverridesSorting(true);
    c.SetSortingOrder(5);
  });
  Image& first = game.AddImage({0, 0}, {10, 10}, &above->Owner());
  game.AddImage({0, 0}, {100, 100});  // later, but on the lower canvas
  EXPECT_EQ(hit({0, 0}), &first);

  RectTransform& window = game.AddRect({300, 0}, {100, 100});
  window.Owner().Add<Mask>();
  // The image reaches from 100 to 500, but the window shows just 250 to 350, so 340 hits and 360
  // does not.
  Image& large = game.AddImage({0, 0}, {400, 100}, &window.Owner());
  EXPECT_EQ(hit({340, 0}), &large);
  EXPECT_EQ(hit({360, 0}), nullptr);
  window.SetSizeDelta({200, 100});
  EXPECT_EQ(hit({360, 0}), &large);
  window.SetSizeDelta({100, 100});
  // The third value moves the right edge of the mask from 350 out to 370. The left edge stays at
  // 250, which is why 240 still misses.
  window.Owner().Get<Mask>()->SetMargin({0, 0, 20, 0});
  EXPECT_EQ(hit({360, 0}), &large);
  EXPECT_EQ(hit({240, 0}), nullptr);
}

TEST_F(EventsTest, ButtonWorksUnlessItOrAGroupSaysNo) {
  Image& panel = game.AddImage({0, 0}, {100, 100});
  auto* group = panel.Owner().Add<CanvasGroup>();
  auto* button = game.AddImage({0, 0}, {80, 80}, &panel.Owner()).Owner().Add<Button>();
  struct Shop : Object {
    void Buy() { ++bought; }
    int bought = 0;
  } shop;
  button->onClick.Add<&Shop::Buy>(&shop);
  game.Tap({0, 0});
  EXPECT_EQ(shop.bought, 1);
  button->SetInteractable(false);
  game.Tap({0, 0});
  // Switched on again before the group is switched off, so each of the two is tested as the sole
  // reason for a tap that buys nothing.
  button->SetInteractable(true);
  group->SetInteractable(false);
  game.Tap({0, 0});
  EXPECT_EQ(shop.bought, 1);
  group->SetInteractable(true);
  game.Tap({0, 0});
  EXPECT_EQ(shop.bought, 2);
}
