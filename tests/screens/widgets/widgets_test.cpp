#include <gtest/gtest.h>

#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/RichText.h"
#include "engine/canvas/ScrollRect.h"
#include "engine/platform/OpenLink.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "motion/paths/ProcessedLinearPath.h"
#include "screens/widgets/ActivenessFollower.h"
#include "screens/widgets/BackgroundLooper.h"
#include "screens/widgets/ButtonRimEffect.h"
#include "screens/widgets/ForceScroller.h"
#include "screens/widgets/HighlightBlinker.h"
#include "screens/widgets/Hyperlink.h"
#include "screens/widgets/ImageSlider.h"
#include "screens/widgets/LayoutRebuild.h"
#include "screens/widgets/NotificationDrawer.h"
#include "screens/widgets/RippleButton.h"
#include "screens/widgets/Rotator.h"
#include "screens/widgets/ScrollRectLocator.h"
#include "screens/widgets/TapTapButton.h"
#include "tests/Near.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "utility/presentation/FloatingTexture.h"

using namespace engine;

namespace {

struct Ear : Object {
  void Hear() { ++heard; }
  int heard = 0;
  int Take() { return std::exchange(heard, 0); }
};

struct Widgets : testing::Test {
  TestCanvas game;
  Ear clicks, holds;

  RippleButton* AddButton() {
    return game.AddImage({0, 0}, {200, 100}).Owner().Add<RippleButton>([this](RippleButton& button) {
      button.onClick.Add<&Ear::Hear>(&clicks);
      button.onPointerHold.Add<&Ear::Hear>(&holds);
    });
  }
};

}  // namespace

TEST_F(Widgets, ARippleButtonSwellsWhileItIsPressed) {
  RippleButton* button = AddButton();
  button->Owner().SetLocalScale({2, 2, 1});
  const auto scale = [button] { return button->Owner().LocalScale().x; };
  game.Press({0, 0});
  game.Run(0.2, 0.02f);
  EXPECT_NEAR(scale(), 2.2f, 1e-4f);
  game.Release();
  game.Run(0.04, 0.02f);
  button->SetEnabled(false);
  EXPECT_NEAR(scale(), 2, 1e-4f);
  EXPECT_EQ(clicks.Take(), 1);
  game.Tap({0, 0});
  button->SetEnabled(true);
  button->interactable = false;
  game.Tap({0, 0});
  game.Run(0.2, 0.02f);
  EXPECT_EQ(clicks.Take(), 0);
  EXPECT_NEAR(scale(), 2, 1e-4f);
}

TEST_F(Widgets, ARippleButtonCallsOnceOrAgainAndAgain) {
  RippleButton* button = AddButton();
  button->invokeOnce = true;
  for (int i = 0; i < 3; ++i) game.Tap({0, 0});
  EXPECT_EQ(clicks.Take(), 1);
  button->ResetInvokeState();
  game.Tap({0, 0});
  EXPECT_EQ(clicks.Take(), 1);
  button->invokeRepeatedly = true;
  button->pointerHoldInterval = 0.2f;
  game.Press({0, 0});
  game.Run(0.4, 0.02f);
  EXPECT_EQ(holds.heard, 0) << "0.3 s, and an interval";
  game.Run(0.6, 0.02f);
  button->interactable = false;
  game.Run(0.6, 0.02f);
  button->interactable = true;
  EXPECT_EQ(holds.heard, 3) << "there is nothing to pay with for a while";
  game.Release();
  game.Run(1, 0.02f);
  EXPECT_EQ(holds.Take(), 3);
}

TEST_F(Widgets, ATapTapButtonWantsManyTapsInASecond) {
  auto* button =
      game.Spawn<TapTapButton>([this](auto& one) { one.onClick.template Add<&Ear::Hear>(&clicks); });
  const auto tap = [&](int times, float pause) {
    for (int i = 0; i < times; ++i) {
      button->OnPointerClick({});
      game.Step(pause);
    }
    game.Step(2);
    return clicks.Take();
  };
  EXPECT_EQ(tap(5, 0.2f), 1);
  EXPECT_EQ(tap(5, 0.4f), 0);
  EXPECT_EQ(tap(10, 0.05f), 2);
}

TEST_F(Widgets, RunnersGoRoundTheRim) {
  SceneObject *first = engine::Spawn("first"), *second = engine::Spawn("second");
  SceneObject& button = game.AddRect({0, 0}, {300, 100}).Owner();
  const auto* effect = button.Add<ButtonRimEffect>([&](ButtonRimEffect& rim) {
    rim.runSpeed = 1;
    rim.runners = {{first, 0}, {second, 0.5f}};
  });
  game.Step(0.125f);  // 100 of 800 units: up along the left side
  const auto place = [&button](const SceneObject& one) { return glm::vec2(button.ToLocal(one.Position())); };
  EXPECT_TRUE(Near(place(*first), {-150, 50}));
  EXPECT_TRUE(Near(place(*second), {150, -50}));
  EXPECT_EQ(effect->RunPosition(), effect->RimPath()->length() / 8);
}

TEST_F(Widgets, AHighlightPulsesForAMoment) {
  Image& image = game.AddImage({0, 0}, {100, 100});
  auto* blinker = image.Owner().Add<HighlightBlinker>();
  EXPECT_FALSE(image.Enabled());
  blinker->Blink(1, 1);
  game.Run(0.24, 0.01f);
  EXPECT_TRUE(image.Enabled());
  EXPECT_NEAR(image.Owner().LocalScale().x, 1.1f, 1e-3f);
  EXPECT_NEAR(image.GetColor().a, 1, 0.01f);
  game.Run(0.9, 0.01f);
  EXPECT_FALSE(image.Enabled());
  blinker->Blink();
  blinker->SetEnabled(false);
  EXPECT_FALSE(image.Enabled());
}

TEST_F(Widgets, ObjectsTurn) {
  auto* wheel = game.Spawn<Corvane::Rotator>([](auto& one) {
    one.speed = 0.5f;
    one.rotary = {0, 1, 0};
  });
  game.Run(1);
  EXPECT_NEAR(wheel->Owner().LocalEuler().y, 50, 0.1f);
  auto* fixed = engine::Spawn("fixed", &wheel->Owner())->Add<ForceRotator>();
  EXPECT_NEAR(fixed->Owner().Euler().y, 0, 0.01f);
}

TEST_F(Widgets, ATextureRunsOverItsShape) {
  auto* shape = game.Spawn<MeshRenderer>();
  auto* river = shape->Owner().Add<FloatingTexture>([](FloatingTexture& one) {
    one.direction = {0.5f, -0.25f};
    one.speed = 2;
  });
  game.Run(1);
  EXPECT_EQ(shape->OwnMaterial().TextureOffset(), glm::vec2(0));
  river->SetFloating(true);
  game.Run(1.2);
  EXPECT_TRUE(Near(shape->OwnMaterial().TextureOffset(), {0.2f, -0.6f}));
}

TEST_F(Widgets, ALayoutIsDoneAtOnceWhenItIsAsked) {
  RectTransform& row = game.AddRect({0, 0}, {400, 100});
  row.Owner().Add<HorizontalLayoutGroup>()->SetControlsWidth(false);
  RectTransform &first = game.AddRect({0, 0}, {100, 100}, &row.Owner()),
                &second = game.AddRect({0, 0}, {100, 100}, &row.Owner());
  auto* rebuild = game.Spawn<LayoutRebuild>([&first](LayoutRebuild& one) {
    one.target = &first;
    one.refreshParent = true;
  });
  game.Step(0.02f);
  const float place = second.Owner().LocalPosition().x;
  first.SetSizeDelta({150, 100});
  rebuild->Rebuild();
  EXPECT_NEAR(second.Owner().LocalPosition().x, place + 50, 0.1f);
}

TEST_F(Widgets, AStripOfImagesHasNoEnd) {
  const auto makeStrip = [this](float imageWidth) {
    SceneObject& strip = game.AddRect({0, 0}, {1000, 100}).Owner();
    strip.SetActive(false);
    auto* looper = strip.Add<BackgroundLooper>();
    looper->container = &strip;
    looper->mover = game.AddRect({0, 0}, {imageWidth, 100}, &strip).Owner().Add<BackgroundMover>();
    looper->mover->movingSpeed = 100;
    strip.SetActive(true);
    return looper;
  };
  EXPECT_TRUE(makeStrip(0)->BackgroundMovers().empty());
  EXPECT_EQ(makeStrip(1200)->BackgroundMovers().size(), 2u);
  BackgroundLooper* looper = makeStrip(400);
  ASSERT_EQ(looper->BackgroundMovers().size(), 4u);
  for (int i = 0; i < 60; ++i) {
    game.Run(1, 0.1f);
    std::vector<float> places;
    for (const auto& mover : looper->BackgroundMovers()) places.push_back(mover->X());
    std::sort(places.begin(), places.end());
    EXPECT_LE(places.front() - 200, -500);
    EXPECT_GE(places.back() + 200, 500);
    for (std::size_t j = 1; j < places.size(); ++j) EXPECT_NEAR(places[j] - places[j - 1], 400, 0.1f);
  }
  looper->Reset();
  EXPECT_TRUE(looper->mover->Owner().IsActive());
  EXPECT_EQ(looper->Owner().Children().size(), 1u);
}

namespace {

/// A list, 200 high, of rows of 100.
struct Lists : Widgets {
  ScrollRect* scroll = game.AddImage({0, 0}, {300, 200}).Owner().Add<ScrollRect>();
  RectTransform& content = game.AddRect({0, 0}, {300, 100}, &scroll->Owner());

  void Fill(int rows) {
    for (const glm::vec2 anchor : {glm::vec2(0.5f, 1)}) {
      content.SetAnchorMin(anchor);
      content.SetAnchorMax(anchor);
      content.SetPivot(anchor);
    }
    content.SetSizeDelta({300, rows * 100});
    content.SetAnchoredPosition({0, 0});
    for (int i = 0; i < rows; ++i) {
      RectTransform& row = game.AddRect({0, 0}, {300, 100}, &content.Owner());
      row.PutAt(1, static_cast<float>(i) * 100, 100);
      row.Owner().Add<Corvane::ScrollRectAnchor>()->name = std::to_string(i);
    }
    scroll->content = &content;
  }
};

}  // namespace

TEST_F(Lists, LeadToANamedRow) {
  Fill(6);
  auto* locator = scroll->Owner().Add<Corvane::ScrollRectLocator>();
  locator->Anchors()[2]->onLocated.Add<&Ear::Hear>(&clicks);
  for (const auto& [name, place] : {std::pair("2", 200.0f), {"5", 400.0f}, {"0", 0.0f}}) {
    locator->Locate(name);
    game.Run(0.1, 0.02f);
    EXPECT_NEAR(content.AnchoredPosition().y, place, 0.1f) << name;
  }
  EXPECT_EQ(clicks.Take(), 1);
  locator->Locate("7");
  EXPECT_TRUE(game.HasLogged("Anchor 7 not found"));
}

TEST_F(Lists, StayWhenTheyFit) {
  Fill(1);
  scroll->Owner().Add<Corvane::ScrollRectLocator>()->Locate("0");
  game.Run(0.1, 0.02f);
  EXPECT_EQ(content.AnchoredPosition().y, 0);
}

TEST_F(Lists, BringARowIntoView) {
  Fill(6);
  content.Owner().Children()[3]->Add<ForceScroller>();
  game.Run(0.5, 0.02f);
  EXPECT_NEAR(content.AnchoredPosition().y, 250, 0.5f);
}

TEST_F(Widgets, ALinkOpensWhereItIsTouched) {
  std::vector<std::string> opened;
  SetLinkOpener([&opened](const std::string& address) {
    opened.push_back(address);
    return true;
  });
  auto* text = game.AddRect({0, 0}, {800, 100}).Owner().Add<RichText>();
  text->SetText("<link=https://example.org/news>news</link>");
  text->SetAlignment(Align::Left);
  auto* links = text->Owner().Add<Hyperlink>();
  game.Step(0.02f);
  PointerEvent event;
  event.position = TestCanvas::kMiddle + glm::vec2(-390, 0);
  links->OnPointerClick(event);
  event.position.x += 700;
  links->OnPointerClick(event);
  EXPECT_EQ(opened, std::vector<std::string>{"https://example.org/news"});
  SetLinkOpener({});
}

TEST_F(Widgets, ABarIsNeverMoreThanFull) {
  auto* bar = game.AddRect({0, 0}, {100, 20}).Owner().Add<ImageSlider>();
  for (const auto& [value, shown] : {std::pair(0.3f, 0.3f), {1.5f, 1.0f}, {-0.5f, -0.5f}}) {
    bar->SetValue(value);
    EXPECT_EQ(bar->Value(), shown);
  }
}

TEST_F(Widgets, AnObjectFollowsOthers) {
  using enum ElbrinExtra::LogicOperatorType;
  SceneObject *a = engine::Spawn("a"), *b = engine::Spawn("b");
  for (const auto& [type, expected] : {std::pair(AND, "0001"), {OR, "0111"}, {XOR, "0110"}}) {
    auto* follower = game.Spawn<ActivenessFollower>([&](ActivenessFollower& one) {
      one.targets = {a, b};
      one.targetsCombine = type;
    });
    for (int i = 0; i < 4; ++i) {
      a->SetActive(i & 1);
      b->SetActive(i & 2);
      EXPECT_EQ(follower->Owner().IsActive(), expected[i] == '1') << i;
    }
  }
  EXPECT_FALSE(game.Spawn<ActivenessFollower>()->Owner().IsActive()) << "there is nobody to follow";

  struct NewsEar : Ear {
    void HearNews(bool /*active*/) { Hear(); }
  } news;
  a->SetActive(false);
  auto* follower = game.Spawn<ActivenessFollower>([&](ActivenessFollower& one) { one.targets = {a}; });
  follower->onTargetActiveChanged.Add<&NewsEar::HearNews>(&news);
  a->SetActive(true);
  EXPECT_EQ(news.Take(), 1) << "also when it wakes the follower";
}

TEST_F(Widgets, ABannerSaysOneThingAfterAnother) {
  SceneObject* banner = Spawn("banner", Spawn("canvas"), false);
  auto& rect = RectTransform::Need(*banner);
  rect.SetSizeDelta({400, 100});
  rect.SetAnchoredPosition({0, 105});
  auto* words = Spawn("words", banner)->Add<Text>();
  auto* drawer = banner->Add<NotificationDrawer>([words](NotificationDrawer& one) { one.text = words; });
  banner->SetActive(true);
  EXPECT_EQ(NotificationDrawer::Current(), drawer);
  for (int round = 0; round < 2; ++round) {
    for (const char* message : {"first", "second"}) drawer->Show(message);
    game.Run(1);
    EXPECT_EQ(words->GetText(), "first");
    EXPECT_EQ(words->Owner().LocalScale().x, 1);
    EXPECT_NEAR(rect.AnchoredPosition().y, 0, 0.01f);
    game.Run(4);
    EXPECT_EQ(words->GetText(), "second");
    game.Run(4);
    EXPECT_NEAR(rect.AnchoredPosition().y, 105, 0.01f) << "it has left";
  }
  banner->SetActive(false);
  drawer->Show("third");
  banner->SetActive(true);
  game.Run(1);
  EXPECT_EQ(words->GetText(), "third") << "it was off when it was told";
}
