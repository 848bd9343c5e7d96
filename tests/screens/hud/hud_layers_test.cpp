#include <gtest/gtest.h>

#include "engine/canvas/CanvasGroup.h"
#include "engine/platform/Screen.h"
#include "screens/hud/AMainUI.h"
#include "screens/hud/MainUI.h"
#include "screens/hud/RightUITrigger.h"
#include "screens/hud/SideButtonTimer.h"
#include "screens/hud/SteadyRow.h"
#include "screens/hud/UIController.h"
#include "screens/hud/UITransitor_MainUI.h"
#include "tests/Near.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "ui/framework/popups/PopupController.h"
#include "utility/interface/CanvasGroupModifier.h"

using namespace engine;
using Layers = MainUI::Layers;

namespace {

/// A layer along each edge, 200 wide and high.
struct Hud : testing::Test {
  TestCanvas game;
  MainUI* hud = game.Spawn<MainUI>([this](MainUI& ui) {
    using Way = MainUILayer::Animations;
    ui.header = AddLayer({0, 800}, Way::HIDE_TOP);
    ui.top = AddLayer({0, 600}, Way::HIDE_TOP);
    ui.left = AddLayer({-440, 0}, Way::HIDE_LEFT);
    ui.right = AddLayer({440, 0}, Way::HIDE_RIGHT);
    ui.bottom = AddLayer({0, -860}, Way::HIDE_BOTTOM);
  });

  MainUILayer* AddLayer(glm::vec2 middle, MainUILayer::Animations way) {
    return game.AddRect(middle, {200, 200}).Owner().Add<MainUILayer>([way](MainUILayer& layer) {
      layer.animSelector = way;
    });
  }
  static float Alpha(const Ref<MainUILayer>& layer) { return layer->Owner().Get<CanvasGroup>()->Alpha(); }
  /// The layers that can be seen: header, top, left, right, bottom.
  std::string Seen() {
    game.Run(0.4, 0.05f);
    std::string seen;
    for (const auto& [name, layer] : {std::pair('h', hud->header),
                                      {'t', hud->top},
                                      {'l', hud->left},
                                      {'r', hud->right},
                                      {'b', hud->bottom}}) {
      if (Alpha(layer) == 1) seen += name;
    }
    return seen;
  }
  static glm::vec2 Place(const Ref<MainUILayer>& layer) { return glm::vec2(layer->Owner().LocalPosition()); }
};

}  // namespace

TEST_F(Hud, HidesTheLayersThatAreAsked) {
  const struct {
    Layers layers;
    bool state;
    const char* seen;
  } cases[] = {{Layers::HEADER | Layers::TOP, false, "lrb"},
               {Layers::LEFT, false, "rb"},
               {Layers::ALL | Layers::TOP, true, "htlrb"},
               {Layers::ALL, false, ""},
               {Layers::BOTTOM | Layers::HEADER, true, "hb"}};
  for (const auto& one : cases) {
    hud->ToggleLayers(one.layers, one.state);
    EXPECT_EQ(Seen(), one.seen);
    EXPECT_EQ(hud->ActiveLayers(), one.layers);
  }
}

TEST_F(Hud, ComesBackWhenAllHaveCalledItBack) {
  hud->ToggleHideAllExceptHeader(1);
  hud->ToggleHideAllExceptHeader(1);
  hud->ToggleHideAllExceptHeader(2);
  EXPECT_EQ(Seen(), "h");
  hud->ToggleShowAllExceptHeader(1);
  EXPECT_EQ(Seen(), "h");
  hud->ToggleShowAllExceptHeader(7);
  hud->ToggleShowAllExceptHeader(2);
  EXPECT_EQ(Seen(), "htlrb");
  for (const bool state : {false, false, true}) hud->SetExceptHeaderState(state);
  EXPECT_FALSE(hud->ExceptHeaderState());
  EXPECT_EQ(Seen(), "h");
}

TEST_F(Hud, SlidesBackToItsPlaceWhateverCameBefore) {
  const auto& left = hud->left;
  const glm::vec2 home = Place(left);
  const auto show = [&] { left->Show(); };
  const auto hide = [&] { left->HideToSafePlace(); };
  const std::vector<std::function<void()>> ways[] = {{show}, {hide, hide, show}, {hide, show, hide, show}};
  for (const auto& way : ways) {
    for (const auto& step : way) {
      step();
      game.Run(0.1, 0.05f);
    }
    game.Run(0.15, 0.05f);
    EXPECT_LT(Place(left).x, home.x) << "it comes from its edge";
    EXPECT_GE(Place(left).x, home.x - 100);
    game.Run(0.2, 0.05f);
    EXPECT_TRUE(Near(Place(left), home));
    EXPECT_EQ(Alpha(left), 1);
  }
}

TEST_F(Hud, KeepsToTheEdgesOfAWindowThatTurns) {
  hud->ToggleLayers(Layers::BOTTOM, false);
  game.Run(0.4, 0.05f);
  RectTransform& right = *RectTransform::Of(hud->right->Owner());
  right.SetAnchorMin({1, 0.5f});
  right.SetAnchorMax({1, 0.5f});
  right.SetAnchoredPosition({-100, 0});
  hud->right->HideToSafePlace();
  Screen::Current() = {1920, 1080};
  game.Run(0.1, 0.05f);
  const glm::vec2 canvas = RectTransform::Of(game.canvas->Owner())->Size();
  EXPECT_TRUE(Near(Place(hud->bottom), (canvas + 200.0f) * -0.5f)) << "outside";
  hud->right->Show();
  game.Run(0.4, 0.05f);
  EXPECT_NEAR(Place(hud->right).x, canvas.x / 2 - 100, 0.01f);
}

TEST(FadeSlide, TakesItsTimeForAPartOfTheWay) {
  TestCanvas game;
  RectTransform& rect = game.AddRect({0, 0}, {100, 100});
  auto* group = rect.Owner().Add<ElbrinExtra::CanvasGroupModifier>()->CanvasGroup();
  auto* part = rect.Owner().Add<UITransition_FadeSlide>([](auto& one) { one.hidePosition = {-200, 0, 0}; });
  EXPECT_EQ(part->Value(), 1);
  part->AnimateTo(0.5f);
  game.Run(0.075, 0.025f);
  EXPECT_GT(part->Value(), 0.5f);
  game.Run(0.075, 0.025f);
  EXPECT_EQ(part->Value(), 0.5f);
  EXPECT_EQ(rect.Owner().LocalPosition().x, -100);
  EXPECT_FALSE(group->BlocksHits());
  part->Show();
  part->HideInstant();
  game.Run(0.3, 0.05f);
  EXPECT_EQ(group->Alpha(), 0);
}

TEST(UITransitor, SendsPartsAsideWhileAPopupShows) {
  TestCanvas game;
  SceneObject* layer = engine::Spawn("layer", &game.canvas->Owner(), false);
  layer->Add<Corvane::PopupContainer>();
  auto* popup = engine::Spawn("popup", layer, false)->Add<Corvane::Popup>();
  auto* popups = layer->Add<Corvane::PopupController>();
  popups->popups = {popup};
  layer->SetActive(true);
  auto* part = game.AddRect({0, 0}, {100, 100}).Owner().Add<UITransition_FadeSlide>();
  auto* name = game.AddRect({0, 0}, {100, 100}).Owner().Add<UITransition_FadeSlide>();
  auto* transitor = game.Spawn<UITransitor_MainUI>([part, name](auto& one) {
    one.transitions = {part};
    one.besideWidePopups = name;
  });
  struct Ear : Object {
    void Hear(int category, double value) { told.emplace_back(category, value); }
    std::vector<std::pair<int, double>> told;
  } ear;
  transitor->ValueChanged.Add<&Ear::Hear>(&ear);

  popups->Show<Corvane::Popup>();
  game.Run(0.5, 0.05f);
  EXPECT_EQ(part->Value(), 0);
  EXPECT_EQ(name->Value(), 1);
  const Screen upright = std::exchange(Screen::Current(), {1920, 1080});
  game.Run(0.5, 0.05f);
  EXPECT_EQ(name->Value(), 0) << "a wide popup would cut it";
  Screen::Current() = upright;
  popup->Dismiss(false);
  EXPECT_TRUE(transitor->RecentlyHasPopup()) << "another one may come in this frame";
  popups->Show<Corvane::Popup>();
  game.Step(0.05f);
  EXPECT_EQ(ear.told.size(), 1u);
  popup->Dismiss(false);
  popups->Show<Corvane::Popup>()->Dismiss(false);
  game.Run(0.5, 0.05f);
  EXPECT_EQ(part->Value(), 1);
  EXPECT_EQ(ear.told, (std::vector<std::pair<int, double>>{{0, 1}, {0, 0}}));
}

TEST(AMainUI, TellsBeforeAndAfter) {
  TestRuntime game;
  struct Map : AMainUI<Map> {
    std::string told;
    void Note(const char* moment) { told += std::string(moment) + (IsShown() ? "+ " : "- "); }
    void OnShowing() override { Note("showing"); }
    void OnShown() override { Note("shown"); }
    void OnHiding() override { Note("hiding"); }
    void OnHidden() override { Note("hidden"); }
  };
  auto* map = game.Spawn<Map>();
  map->Hide();
  map->Show();
  EXPECT_EQ(map->told, "hiding+ hidden- showing- shown+ ");
  EXPECT_EQ(Map::Current(), map);
}

TEST(UIController, ShowsOneOfTwoInterfaces) {
  TestRuntime game;
  auto *yard = game.Spawn<CanvasGroup>(), *walk = game.Spawn<CanvasGroup>();
  game.Spawn<UIController>([&](UIController& ui) {
    ui.normalUIs = {yard};
    ui.firstPersonUIs = {walk};
  });
  auto* universe = game.Spawn<UniverseController>();
  for (const bool walks : {false, true, false}) {
    universe->ToggleFirstPerson(walks);
    for (const auto& [group, on] : {std::pair(yard, !walks), {walk, walks}}) {
      EXPECT_EQ(group->Alpha(), on ? 1 : 0);
      EXPECT_EQ(group->Interactable(), on);
      EXPECT_EQ(group->BlocksHits(), on);
    }
  }
}

namespace {

struct Offers : testing::Test {
  TestCanvas game;
  struct Ear : Object {
    void Show() { heard += "show "; }
    void Hide() { heard += "hide "; }
    void ShowEvent() { heard += "event "; }
    void Hidden() { heard += "hidden "; }
    void Change(bool on) { heard += on ? "on " : "off "; }
    std::string heard;
    std::string Take() { return std::exchange(heard, {}); }
  } ear;
  RectTransform& rect = game.AddRect({400, 0}, {120, 120});
  RightUITrigger* holder = rect.Owner().Add<RightUITrigger>([this](RightUITrigger& one) {
    one.fading = true;
    one.OnShow.Add<&Ear::Show>(&ear);
    one.OnHide.Add<&Ear::Hide>(&ear);
    one.OnShowEvent.Add<&Ear::ShowEvent>(&ear);
    one.OnHiddenEvent.Add<&Ear::Hidden>(&ear);
    one.OnChangeEvent.Add<&Ear::Change>(&ear);
  });
  float X() const { return rect.Owner().LocalPosition().x; }
  float Alpha() const { return rect.Owner().Get<CanvasGroup>()->Alpha(); }
};

}  // namespace

TEST_F(Offers, SlideInAndOut) {
  game.Run(1.2, 0.05f);
  EXPECT_EQ(X(), 520);
  EXPECT_EQ(Alpha(), 0);
  EXPECT_EQ(ear.Take(), "hidden ");
  holder->SetShow(true);
  holder->SetShow(true);
  EXPECT_EQ(ear.Take(), "show event on event on ");
  game.Run(1.2, 0.05f);
  EXPECT_EQ(X(), 400);
  EXPECT_EQ(Alpha(), 1);
  holder->HideImmediate();
  EXPECT_EQ(X(), 520);
  EXPECT_EQ(ear.Take(), "hidden hide ");
  holder->SetShow(false);
  EXPECT_EQ(ear.Take(), "event off ") << "it was hidden already";
  rect.SetSizeDelta({200, 120});
  EXPECT_EQ(X(), 600) << "also when it has become wider";
}

TEST_F(Offers, TellHowLongTheyStay) {
  struct Offer : Component, ISideOffer {
    float duration = 12, passed = 3;
    bool HasTimer() const override { return duration > 0; }
    float RemainingFactor() const override { return HasTimer() ? 1 - passed / duration : 0; }
  };
  auto* none = game.AddRect({0, 0}, {10, 10}).Owner().Add<SideButtonTimer>();
  EXPECT_FALSE(none->GetHasTimer());
  EXPECT_EQ(none->GetRemainingFactor(), 0);
  auto* offer = rect.Owner().Add<Offer>();
  auto* timer = game.AddRect({0, 0}, {10, 10}, &rect.Owner()).Owner().Add<SideButtonTimer>();
  EXPECT_TRUE(timer->GetHasTimer());
  EXPECT_EQ(timer->GetRemainingFactor(), 0.75f);
  EXPECT_EQ(timer->GetOneMinusRemainingFactor(), 0.25f);
  offer->duration = 0;
  EXPECT_FALSE(timer->GetHasTimer());
}

TEST(SteadyRow, CannotBePressedWhileItMoves) {
  TestCanvas game;
  RectTransform& row = game.AddRect({0, 0}, {100, 100});
  const CanvasGroup* group = row.Owner().Add<CanvasGroup>();
  row.Owner().Add<SteadyRow>();
  game.Run(0.6, 0.05f);
  EXPECT_TRUE(group->Interactable());
  row.SetSize(0, 200);
  game.Run(0.2, 0.05f);
  EXPECT_FALSE(group->Interactable());
  game.Run(0.4, 0.05f);
  EXPECT_TRUE(group->Interactable());
}
