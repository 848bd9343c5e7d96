#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "tests/TestRuntime.h"
#include "ui/holderpopups/PopupUnderlayBG.h"

using namespace ElbrinExtra::UI;

namespace {

std::string diary;  // what the popups were told

class Shop : public APopup {
  DESCRIBED(Shop, APopup)
 public:
  void OnOpening(const PopupOpenData& data, const PopupOpenParams&) override {
    Note("opening" + data.genericObject.ToString());
  }
  void OnOpened(const PopupOpenData&, const PopupOpenParams&) override { Note("opened"); }
  void OnPausing(const PopupPauseParams&) override { Note("pausing"); }
  void OnPaused(const PopupPauseParams&) override { Note("paused"); }
  void OnResuming(const PopupResumeParams&) override { Note("resuming"); }
  void OnResumed(const PopupResumeParams&) override { Note("resumed"); }
  void OnClosing(const PopupCloseParams&) override { Note("closing"); }
  void OnClosed(const PopupCloseParams&) override { Note("closed"); }

 private:
  void Note(const std::string& what) { diary += Name() + " " + what + ", "; }
};
DESCRIBE(Shop) {}

class Chest : public Shop {
  DESCRIBED(Chest, Shop)
};
DESCRIBE(Chest) {}

struct PopupTest : testing::Test {
  PopupTest() {
    diary.clear();
    controller->holderTemplate = Template<PopupHolder>("holder");
    controller->popupTemplates = {Template<Chest>("chest"), Template<Shop>("shop")};
    background = engine::Spawn("background", &controller->Owner())->Add<PopupUnderlayBG>();
  }
  template <class T> static T* Template(std::string_view name) {
    return engine::Spawn(name, &engine::Content::Current().Stock())->Add<T>();
  }
  std::string Told() { return std::exchange(diary, {}); }

  TestRuntime game;
  PopupController* controller = game.Spawn<PopupController>();
  PopupUnderlayBG* background;
  APopup* shopTemplate() { return controller->popupTemplates[1].Get(); }
};

}  // namespace

TEST_F(PopupTest, ANewOnePausesTheOneOnTopUntilItCloses) {
  APopup* shop = controller->OpenTemplate(shopTemplate());
  EXPECT_EQ(controller->TotalVisibility(), 0);
  game.Run(0.3, 0.05f);
  EXPECT_EQ(background->CurrentVisibility(), 1);
  EXPECT_EQ(Told(), "shop opening, shop opened, ");
  EXPECT_EQ(shop->Holder()->Name(), "Holder_shop_0");

  auto* chest = controller->Open<Chest>();
  EXPECT_EQ(controller->SecondTopPopup(), shop);
  game.Run(0.3, 0.05f);
  EXPECT_FALSE(shop->Holder()->Owner().ActiveSelf());
  EXPECT_EQ(background->Owner().SiblingIndex(), chest->Holder()->Owner().SiblingIndex() - 1);
  EXPECT_EQ(Told(), "shop pausing, chest opening, shop paused, chest opened, ");

  chest->RequestClose();
  game.Run(0.3, 0.05f);
  EXPECT_TRUE(shop->Owner().IsActive());
  EXPECT_EQ(Told(), "chest closing, shop resuming, chest closed, shop resumed, ");
  EXPECT_EQ(controller->Open<Chest>(), chest) << "the same instance again";
  controller->CloseAll();
  game.Run(0.3, 0.05f);
  EXPECT_EQ(background->CurrentVisibility(), 0);
  EXPECT_TRUE(controller->OpenedPopups().empty());
}

TEST_F(PopupTest, ClosesOrKeepsTheOneOnTopWhenAsked) {
  const PopupCloseParams atOnce{true, {true}};
  APopup* shop = controller->OpenTemplate(shopTemplate(), {}, {.instantly = true});
  auto* chest = controller->Open<Chest>({}, {.instantly = true, .overlayCurrent = true});
  EXPECT_EQ(Told(), "shop opening, shop opened, chest opening, chest opened, ");
  controller->Close(shop, atOnce);
  EXPECT_EQ(Told(), "shop closing, shop closed, ") << "below the top one nothing resumes";
  controller->OpenTemplate(shopTemplate(), {}, {.instantly = true, .closeCurrent = true});
  game.Run(0.3, 0.05f);
  EXPECT_EQ(Told(), "chest closing, shop opening, shop opened, chest closed, ");
  EXPECT_FALSE(chest->Holder()->Owner().ActiveSelf());
}

TEST_F(PopupTest, OpenedAgainWhileItPausesOrClosesItStays) {
  APopup* shop = controller->OpenTemplate(shopTemplate(), {}, {.instantly = true});
  controller->Open<Chest>({}, {.instantly = true});
  game.Run(0.1, 0.05f);
  controller->OpenInstance(shop);
  EXPECT_TRUE(game.HasLogged("(Holder_shop_0) Paused popup is being opened. This is unexpected..."));
  game.Run(0.3, 0.05f);
  EXPECT_TRUE(shop->Owner().IsActive());
  EXPECT_EQ(shop->Holder()->ActualVisiblity(), 1);

  shop->RequestClose();
  game.Run(0.1, 0.05f);
  const float reached = shop->Holder()->MainVisibility();
  EXPECT_GT(reached, 0);
  EXPECT_LT(reached, 1);
  controller->OpenInstance(shop);
  EXPECT_EQ(shop->Holder()->MainVisibility(), reached);
  game.Run(0.3, 0.05f);
  EXPECT_TRUE(shop->Owner().IsActive());
  shop->Holder()->Close({true, {}});
  shop->Holder()->Pause({});
  EXPECT_TRUE(game.HasLogged("(Holder_shop_0) Pausing closed popup. Skipping..."));
}
