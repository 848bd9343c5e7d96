/*
 * Works the canvas controls as a player would, with fingers and keys on a simulated screen, and
 * checks their values, the places of their parts and what they tell listeners. Each test builds a
 * control from plain rectangles and hands it its parts in a setup function. Touches and typed text
 * take effect in the frame that follows them, which the helpers step through. Listeners count
 * their calls, so a missing or repeated message shows up as well.
 */
#include <gtest/gtest.h>

#include "engine/canvas/Button.h"
#include "engine/canvas/Dropdown.h"
#include "engine/canvas/InputField.h"
#include "engine/canvas/LayoutElement.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/PanelStyle.h"
#include "engine/canvas/ScrollRect.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "tests/engine/canvas/TestCanvas.h"

using namespace engine;

namespace {

/// Keeps the last value that a control has told, and how often.
template <class T> struct Listener : Object {
  void Hear(detail::Pass<T> value) {
    last = value;
    ++count;
  }
  T last{};
  int count = 0;
};

class ScrollTest : public testing::Test {
 protected:
  ScrollTest() {
    scroll = game.AddImage({0, 0}, {200, 300}).Owner().Add<ScrollRect>();
    content = &game.AddRect({0, 0}, {200, 1300}, &scroll->Owner());
    // With pivot and anchors at the top, the content's y tells how far it is scrolled: 0 at the
    // top and 1300 - 300 = 1000 at the bottom.
    content->SetPivot({0.5f, 1});
    content->SetAnchorMin({0.5f, 1});
    content->SetAnchorMax({0.5f, 1});
    content->SetAnchoredPosition({0, 0});
    scroll->content = content;
    scroll->onValueChanged.Add<&Listener<glm::vec2>::Hear>(&listener);
  }
  TestCanvas game;
  Listener<glm::vec2> listener;
  ScrollRect* scroll;
  RectTransform* content;
};

}  // namespace

TEST(Button, LiesOnItsLipWhileItIsHeld) {
  TestCanvas game;
  auto style = Make<PanelStyle>();
  style->lip = 9;
  Image& image = game.AddImage({0, 0}, {100, 50});
  image.SetPanel(style);
  RectTransform& price = game.AddRect({0, 3}, {80, 30}, &image.Owner());
  image.Owner().Add<Button>([&](Button& b) { b.content = &price.Owner(); });
  game.Press({0, 0});
  EXPECT_TRUE(image.IsPressed());
  // The content sinks by the lip: 3 - 9 = -6.
  EXPECT_EQ(price.AnchoredPosition(), glm::vec2(0, -6));
  game.Move({0, 100});
  EXPECT_FALSE(image.IsPressed());
  game.Move({0, 0});
  // The finger is still down here, so hiding the button has to end the press and lift the content
  // back to 3.
  image.Owner().SetActive(false);
  EXPECT_FALSE(image.IsPressed());
  EXPECT_EQ(price.AnchoredPosition(), glm::vec2(0, 3));
}

TEST(Toggle, SlidesItsKnob) {
  TestCanvas game;
  Image& image = game.AddImage({0, 0}, {150, 90});
  RectTransform& knob = game.AddRect({36, 2}, {64, 64}, &image.Owner());
  auto* toggle = image.Owner().Add<Toggle>([&](Toggle& t) {
    t.knob = &knob;
    t.SetIsOn(true);
    t.SetIsOn(false);  // as a file may change what another one says
  });
  // The knob was laid out where it stands when on, and off is the mirrored x. Setting the value
  // twice during setup must not mirror it twice, and it gets there without sliding.
  EXPECT_EQ(knob.AnchoredPosition(), glm::vec2(-36, 2));
  game.Tap({0, 0});
  EXPECT_TRUE(toggle->IsOn());
  // Right after the tap the knob is still on its way, although the value has already changed.
  EXPECT_LT(knob.AnchoredPosition().x, 36);
  game.Run(0.2, 0.05f);
  EXPECT_EQ(knob.AnchoredPosition(), glm::vec2(36, 2));
}

TEST(Toggle, IsTheOnlyOneOfItsGroupThatIsOn) {
  TestCanvas game;
  auto* group = game.Spawn<ToggleGroup>();
  Toggle* toggles[2];
  Listener<bool> listeners[2];
  for (int i = 0; i < 2; ++i) {
    toggles[i] = game.AddImage({i * 100, 0}, {90, 90}).Owner().Add<Toggle>();
    toggles[i]->SetGroup(group);
    toggles[i]->onValueChanged.Add<&Listener<bool>::Hear>(&listeners[i]);
  }
  game.Tap({0, 0});
  game.Tap({100, 0});
  EXPECT_FALSE(toggles[0]->IsOn());
  EXPECT_TRUE(toggles[1]->IsOn());
  // Once for going on and once for being switched off by its neighbour.
  EXPECT_EQ(listeners[0].count, 2);
  // Without allowsNone, a tap on the toggle that is on leaves it on.
  game.Tap({100, 0});
  EXPECT_TRUE(toggles[1]->IsOn());
  toggles[1]->Owner().SetActive(false);
  toggles[0]->SetIsOn(true);
  toggles[1]->Owner().SetActive(true);
  // While it was inactive another one went on, so it gives way when it comes back.
  EXPECT_FALSE(toggles[1]->IsOn());
  toggles[1]->SetIsOn(true);
  group->allowsNone = true;
  game.Tap({100, 0});
  EXPECT_FALSE(toggles[1]->IsOn());
}

TEST(Slider, FollowsTheFinger) {
  TestCanvas game;
  Image& line = game.AddImage({0, 0}, {200, 40});
  RectTransform& fill = game.AddRect({0, 0}, {0, 0}, &line.Owner());
  fill.SetAnchorMin({0, 0});
  fill.SetAnchorMax({0, 1});
  Listener<float> listener;
  auto* slider = line.Owner().Add<Slider>([&](Slider& s) {
    s.fill = &fill;
    // The value must survive until the upper limit is known: 15 of 20 fills 0.75 of the line,
    // whereas cutting it to an earlier limit would lose it.
    s.SetValue(15);  // before its limits, as a file may have it
    s.SetMaxValue(20);
    s.SetWholeNumbers(true);
  });
  slider->onValueChanged.Add<&Listener<float>::Hear>(&listener);
  EXPECT_EQ(fill.AnchorMax().x, 0.75f);
  game.Drag({-100, 0}, {-48, 0});
  // The line reaches from -100 to 100, so -48 is 52 / 200 * 20 = 5.2, rounded to 5.
  EXPECT_EQ(slider->Value(), 5);
  EXPECT_EQ(listener.last, 5);
  game.Drag({0, 0}, {500, 0});
  EXPECT_EQ(slider->Value(), 20);
  EXPECT_EQ(fill.Size(), glm::vec2(200, 40));
}

TEST_F(ScrollTest, FollowsTheFingerAndGoesOn) {
  game.Press({0, -100});
  for (int i = 1; i <= 10; ++i) game.Move({0, -100 + i * 20});
  // The finger has moved 200, but the content may lag by about a step, as a drag has to be
  // recognised first.
  EXPECT_NEAR(content->AnchoredPosition().y, 200 - 20, 21);
  const float before = content->AnchoredPosition().y;
  game.Release();
  game.Run(2, TestCanvas::kFrame);
  EXPECT_GT(content->AnchoredPosition().y, before + 100);
  EXPECT_EQ(listener.last, scroll->NormalizedPosition());
  EXPECT_GT(listener.count, 20);
  game.Run(5, TestCanvas::kFrame);
  const int rest = listener.count;
  game.Run(1, TestCanvas::kFrame);
  // Once the content rests, the listener must not be called any more, although frames go on.
  EXPECT_EQ(listener.count, rest);
}

TEST_F(ScrollTest, StopsUnderAFinger) {
  // The button covers the whole content, so the finger lands on it and the scrolling has to stop
  // all the same.
  game.AddImage({0, 0}, {200, 1300}, &content->Owner()).Owner().Add<Button>();
  scroll->velocity = {0, 500};
  game.Step(0.1f);
  EXPECT_NEAR(content->AnchoredPosition().y, 50, 10);
  game.Press({0, 0});
  EXPECT_EQ(scroll->velocity, glm::vec2(0, 0));
}

TEST_F(ScrollTest, ComesBackFromOverItsEnds) {
  game.Press({0, 100});
  for (int i = 1; i <= 5; ++i) game.Move({0, 100 - i * 40});
  // The finger pulls 200 beyond the top, and the content follows only part of the way.
  EXPECT_LT(content->AnchoredPosition().y, -30);
  EXPECT_GT(content->AnchoredPosition().y, -200);  // less and less
  game.Release();
  game.Run(1, TestCanvas::kFrame);
  EXPECT_NEAR(content->AnchoredPosition().y, 0, 0.01f);

  scroll->bounds = ScrollBounds::Hard;
  game.Drag({0, 100}, {0, -100});
  EXPECT_NEAR(content->AnchoredPosition().y, 0, 0.01f);
}

TEST_F(ScrollTest, TellsAlsoWhatCodeHasSet) {
  EXPECT_EQ(scroll->VerticalNormalizedPosition(), 1);
  scroll->SetVerticalNormalizedPosition(0.25f);
  EXPECT_EQ(listener.count, 1);
  // 1 is the top and 0 the bottom, so 0.25 lies (1 - 0.25) * 1000 = 750 down.
  EXPECT_EQ(content->AnchoredPosition().y, 750);
  EXPECT_NEAR(listener.last.y, 0.25f, 1e-5f);
  // Setting the same place again moves nothing and so tells nothing.
  scroll->SetVerticalNormalizedPosition(0.25f);
  EXPECT_EQ(listener.count, 1);
  // NAN is neither below nor above a limit, so it could slip through a plain clamp and spoil the
  // position.
  scroll->SetNormalizedPosition({NAN, NAN});
  EXPECT_EQ(content->AnchoredPosition().y, 750);
}

TEST_F(ScrollTest, TakesTheFingerFromItsButtons) {
  auto* button = game.AddImage({0, -100}, {180, 80}, &content->Owner()).Owner().Add<Button>();
  Listener<int> clicks;
  struct Count : Object {
    void Hear() { ++count; }
    int count = 0;
  } count;
  button->onClick.Add<&Count::Hear>(&count);
  // Positions count from the corner of the screen but fingers from its middle, hence the
  // difference.
  const glm::vec2 at = glm::vec2(button->Owner().Position()) - TestCanvas::kMiddle;
  game.Tap(at);
  EXPECT_EQ(count.count, 1);
  game.Drag(at, at + glm::vec2(0, 30));
  // A drag that begins on the button scrolls the content and no longer counts as a click.
  EXPECT_EQ(count.count, 1);
  EXPECT_GT(content->AnchoredPosition().y, 10);
}

TEST(InputField, TakesWhatIsTyped) {
  TestCanvas game;
  Image& box = game.AddImage({0, 0}, {300, 60});
  Text* label = game.AddRect({0, 0}, {280, 60}, &box.Owner()).Owner().Add<Text>();
  auto* field = box.Owner().Add<InputField>([&](InputField& f) {
    f.label = label;
    f.kind = InputContent::Number;
    f.characterLimit = 5;
  });
  Listener<std::string> ended;
  field->onEndEdit.Add<&Listener<std::string>::Hear>(&ended);
  Input& input = Input::Current();
  const auto type = [&](std::string_view text) {
    input.Type(text);
    game.Step(0.1f);
  };
  const auto press = [&](Key key) {
    input.PressKey(key);
    input.ReleaseKey(key);
    game.Step(0.1f);
  };
  type("1");
  EXPECT_EQ(field->Text(), "");  // nobody has touched it
  game.Tap({0, 0});
  type("a1.2.5");
  // The letter and the second point are dropped, and the rest is kept.
  EXPECT_EQ(field->Text(), "1.25");
  press(Key::Left);
  // The cursor stands before the 5, so this deletes the 2 and leaves "1.5".
  press(Key::Backspace);
  press(Key::Home);
  type("3-x");
  EXPECT_EQ(field->Text(), "31.5") << "a sign stands in front";
  press(Key::Home);
  type("-");
  press(Key::End);
  press(Key::Backspace);
  press(Key::Home);
  type("7");
  // With four of five characters there is still room, so the 7 is refused because of the sign and
  // not the limit.
  EXPECT_EQ(field->Text(), "-31.") << "and nothing before it";
  press(Key::End);
  type("544");
  // The first 5 fills the last place, and both fours are refused.
  EXPECT_EQ(field->Text(), "-31.5");
  EXPECT_EQ(label->GetText(), "-31.5");
  for (int i = 0; i < 2; ++i) {  // held down, the key repeats
    input.PressKey(Key::Backspace);
    game.Step(0.1f);
  }
  EXPECT_EQ(field->Text(), "-31");
  type(".5");
  game.Tap({300, 300});
  EXPECT_FALSE(field->IsFocused());
  EXPECT_EQ(ended.last, "-31.5");
  EXPECT_EQ(ended.count, 1);

  game.Tap({0, 0});
  press(Key::Enter);
  // Enter ends the edit too, and this is told even though the text has not changed.
  EXPECT_EQ(ended.count, 2);
}

TEST(Dropdown, ChoosesFromItsList) {
  TestCanvas game;
  Image& box = game.AddImage({0, 0}, {200, 50});
  Text* caption = game.AddRect({0, 0}, {200, 50}, &box.Owner()).Owner().Add<Text>();
  RectTransform& list = game.AddRect({0, -200}, {200, 200}, &box.Owner());
  // The item serves as a pattern for the lines and must not take up a line itself, or the tap
  // below would hit another option.
  list.Owner().Add<VerticalLayoutGroup>([](VerticalLayoutGroup& g) { g.SetFillsWidth(true); });
  SceneObject* item = Spawn("item", &list.Owner());
  item->Add<Image>();
  item->Add<LayoutElement>([](LayoutElement& e) { e.SetSize({200, 50}); });
  Spawn("text", item)->Add<Text>();
  auto* dropdown = box.Owner().Add<Dropdown>([&](Dropdown& d) {
    d.caption = caption;
    d.list = &list.Owner();
    d.item = item;
    d.SetOptions({"pine", "oak", "birch"});
  });
  EXPECT_EQ(caption->GetText(), "pine");
  EXPECT_FALSE(list.Owner().IsActive());
  game.Tap({0, 0});
  EXPECT_TRUE(dropdown->IsOpen());
  // The list's upper edge is at -200 + 100 = -100, and the middle of the third line lies 2 * 50 +
  // 25 = 125 below it.
  game.Tap({0, -100 - 125});  // the third line
  EXPECT_EQ(dropdown->Value(), 2);
  EXPECT_EQ(caption->GetText(), "birch");
  EXPECT_FALSE(dropdown->IsOpen());
  game.Tap({0, 0});
  game.Tap({400, 400});
  EXPECT_FALSE(dropdown->IsOpen());
  // A tap beside the list closes it and keeps the choice.
  EXPECT_EQ(dropdown->Value(), 2);
  dropdown->SetOptions({"fir", "elm"});
  // Choice 2 no longer exists among two options, so it falls back to the last one, and the caption
  // follows.
  EXPECT_EQ(dropdown->Value(), 1);
  EXPECT_EQ(caption->GetText(), "elm");
}
