#include <gtest/gtest.h>

#include "app/world/Settings.h"
#include "engine/canvas/Text.h"
#include "engine/content/Content.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/Device.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"
#include "screens/general/AlertPopup.h"
#include "screens/general/SettingsPopup.h"
#include "screens/general/UpdatePopup.h"
#include "tests/app/world/TestUniverse.h"
#include "ui/framework/Localizable.h"

using namespace engine;
using Corvane::Localizable;

namespace {

struct Popups : testing::Test {
  TestRuntime game;

  template <class T> static T* Add() {
    SceneObject* object = engine::Spawn("popup", nullptr, false);
    return object->Add<T>();
  }
  struct Ear : Object {
    void Hear(bool yes) { answers.push_back(yes); }
    void Note(bool) { ++changes; }
    std::vector<bool> answers;
    int changes = 0;
  } ear;
};

}  // namespace

TEST_F(Popups, AnAlertAsksOnce) {
  Content::Current().Load({{"localization/localizer", "localizer.yaml", R"(!Localizer
resources: [!ref localization/english]
)"},
                           {"localization/english", "english.yaml", R"(!LocaleResource
language: English
name: English
categories:
  - name: General
    translations: [[General/Yes, "Yes"], [General/No, "No"], [Sell, Sell it?], [Keep, Keep it]]
)"}});
  ASSERT_EQ(Content::Current().Errors(), std::vector<std::string>());
  auto* alert = Add<AlertPopup>();
  std::vector<Text*> texts;
  for (auto* text :
       {&alert->titleLocalize, &alert->messageLocalize, &alert->yesLocalize, &alert->noLocalize}) {
    texts.push_back(engine::Spawn("text", &alert->Owner())->Add<Text>());
    *text = texts.back()->Owner().Add<Localizable>();
  }
  const auto words = [&texts] {
    std::string all;
    for (const Text* text : texts) all += text->GetText() + "|";
    return all;
  };
  auto question = Make<AlertPopupData>();
  question->messageTextKey = "Sell";
  question->noTextKey = "Keep";
  question->onInteraction = Callback<bool>(&ear, [this](bool yes) { ear.Hear(yes); });
  alert->Show(std::shared_ptr<Object>(question), false);
  game.Step(0.1f);
  EXPECT_EQ(words(), "|Sell it?|Yes|Keep it|");
  alert->OnNoPressed();
  alert->OnYesPressed();
  game.Run(0.5);
  EXPECT_FALSE(alert->Owner().IsActive());
  EXPECT_EQ(ear.answers, std::vector{false});

  alert->Show({}, false);
  game.Step(0.1f);
  EXPECT_EQ(words(), "||Yes|No|");
  alert->OnYesPressed();
  EXPECT_EQ(ear.answers.size(), 1u) << "nobody asked";
}

struct Launcher : Component {
  DESCRIBED(Launcher, Component)
  std::shared_ptr<SceneLoad> sceneLoadOperation;
};
DESCRIBE(Launcher) { type.Field<&Launcher::sceneLoadOperation>("sceneLoadOperation").Runtime(); }

TEST_F(Popups, AnUpdateCanBePassedByThoseWhoKnowHow) {
  Scenes::Current().Register("yard", [] { engine::Spawn("machine"); });
  const auto load = Scenes::Current().LoadInBackground("yard");
  load->activate = false;
  auto* update = Add<UpdatePopup>();
  update->Show({}, false);
  update->OnPattern();
  EXPECT_TRUE(update->Owner().IsActive()) << "there is no game to let in";
  game.Spawn<Launcher>()->sceneLoadOperation = load;
  game.Run(1);
  EXPECT_FALSE(load->IsDone());
  update->OnPattern();
  game.Run(1);
  EXPECT_TRUE(load->IsDone());
}

TEST_F(Popups, SettingsAreKept) {
  namespace Settings = Corvane::Settings;
  Settings::MusicEnabled().Changed.Add<&Ear::Note>(&ear);
  auto* settings = Add<SettingsPopup>();
  EXPECT_TRUE(settings->MusicEnabled());
  settings->ToggleMusic();
  EXPECT_FALSE(Settings::MusicEnabled());
  EXPECT_TRUE(settings->SfxEnabled());
  settings->ToggleMusic();
  EXPECT_TRUE(Settings::MusicEnabled());
  EXPECT_EQ(ear.changes, 2);
  settings->ToggleSfx();
  EXPECT_FALSE(Settings::SfxEnabled());
}

TEST(Settings, PayForTheFirstVisitToAPage) {
  TestUniverse game;
  game.Start();
  auto* settings = game.Spawn<SettingsPopup>();
  const auto earned = [&game, before = game.main->Diamond()] {
    return double{game.main->Diamond() - before};
  };
  for (int i = 0; i < 2; ++i) settings->OnFBPagePressed();
  EXPECT_EQ(earned(), 15);
  EXPECT_TRUE(settings->FBPageRewarded());
  EXPECT_FALSE(settings->InstagramRewarded());
  for (int i = 0; i < 2; ++i) settings->OnInstagramPressed();
  EXPECT_EQ(earned(), 30);
  EXPECT_FALSE(settings->HasFBPage() || settings->HasInstagram() || settings->HasZUMO())
      << "no build has any";
}

TEST(Settings, TellWhoThePlayerIs) {
  TestRuntime game;
  auto* settings = game.Spawn<SettingsPopup>();
  game.Step(0.1f);
  EXPECT_TRUE(settings->UserIDChina().ends_with(":" + engine::DeviceId()));
  settings->CopyUserID();
  EXPECT_EQ(engine::ClipboardText(), engine::DeviceId());
}
