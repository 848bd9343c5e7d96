#include "ui/framework/Localizer.h"

#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/platform/Preferences.h"
#include "tests/TestRuntime.h"
#include "ui/framework/Localizable.h"
#include "ui/framework/LocalizableHelper.h"
#include "ui/framework/T.h"
#include "utility/runtime/EventDispatcher.h"

using namespace Corvane;

namespace {

constexpr const char* kLocalizer = R"(!Localizer
persistSetting: true
resources: [!ref localization/english, !ref localization/german]
)";
constexpr const char* kEnglish = R"(!LocaleResource
language: English
name: English
categories:
  - name: General
    translations:
      - [General/OK, OK]
      - [General/Back, Back]
      - [General/Back, Again]
      - [Style/Scale, { kind: Float, text: "0.5" }]
)";
constexpr const char* kGerman = R"(!LocaleResource
language: German
name: Deutsch
categories:
  - name: General
    translations: [[General/Back, Zurück]]
)";

void LoadTexts() {
  auto& content = engine::Content::Current();
  content.Load({{"localization/localizer", "localizer.yaml", kLocalizer},
                {"localization/english", "english.yaml", kEnglish},
                {"localization/german", "german.yaml", kGerman}});
  for (const std::string& mistake : content.Errors()) ADD_FAILURE() << mistake;
}

struct LanguageEar : engine::Object {
  std::vector<std::string> heard;
  void OnEvent(EventType, const engine::Value&) { heard.push_back("bus"); }
  void OnChanged(SystemLanguage language) { heard.push_back(engine::EnumName(language)); }
};

}  // namespace

TEST(Localizer, FallsBackToEnglish) {
  TestRuntime game;
  setenv("LC_ALL", "C", 1);
  EXPECT_EQ(T::_("General/OK"), std::nullopt) << "there is no content yet";
  LoadTexts();
  EXPECT_EQ(T::_("General/OK"), "OK");
  EXPECT_EQ(T::_("General/ok"), std::nullopt);
  Localizer::Instance()->SetLanguage(SystemLanguage::German);
  EXPECT_EQ(T::_("General/Back"), "Zurück");
  EXPECT_EQ(T::_("General/OK"), "OK");
  EXPECT_EQ(T::_D("General/Back"), "Back");
  EXPECT_EQ(T::D("Style/Scale"), engine::Value(0.5f));
  EXPECT_EQ(Localizer::Instance()->UniqueChars(), U"ABKOZacgiknruü");
  EXPECT_TRUE(game.HasLogged("Duplicate key General/Back in English"));
}

TEST(Localizer, StoresAndAnnouncesEachChoice) {
  TestRuntime game;
  LoadTexts();
  Localizer& localizer = *Localizer::Instance();
  LanguageEar ear;
  EventDispatcher::Instance().AddListener<&LanguageEar::OnEvent>(EventType::LanguageChanged, &ear);
  localizer.Changed.Add<&LanguageEar::OnChanged>(&ear);
  localizer.SetLanguage(SystemLanguage::German);
  localizer.SetLanguage(SystemLanguage::German);
  localizer.SetLanguage(SystemLanguage::French);
  EXPECT_EQ(ear.heard, (std::vector<std::string>{"bus", "German", "bus", "German"}));
  EXPECT_EQ(localizer.Language(), SystemLanguage::German);
  EXPECT_EQ(engine::Preferences::Current().GetInt("__current_language__"), 15);
  EXPECT_EQ(game.log.back(), "[Corvane.Localizer] Language French not supported");
}

TEST(Localizer, BeginsInTheStoredLanguageElseInThatOfTheDevice) {
  struct Case {
    int stored;
    const char* device;
    SystemLanguage language;
  };
  for (const Case& c :
       {Case{15, "en_GB.UTF-8", SystemLanguage::German}, Case{14, "de_AT.UTF-8", SystemLanguage::German},
        Case{-1, "de_AT.UTF-8", SystemLanguage::German}, Case{-1, "zh_TW", SystemLanguage::English},
        Case{-1, "", SystemLanguage::English}}) {
    TestRuntime game;
    setenv("LC_ALL", *c.device ? c.device : "POSIX", 1);
    if (c.stored >= 0) engine::Preferences::Current().SetInt("__current_language__", c.stored);
    LoadTexts();
    EXPECT_EQ(Localizer::Instance()->Language(), c.language) << c.stored << " " << c.device;
  }
}

TEST(LocalizableHelper, FindsTheComponentsWithAllWords) {
  TestRuntime game;
  auto* helper = game.Spawn<LocalizableHelper>();
  const auto add = [helper](const char* name, std::vector<std::string> keys) {
    auto* text = engine::Spawn(name, &helper->Owner(), false)->Add<Localizable>();
    for (std::string& key : keys) text->targets.push_back({std::move(key), {}, {}});
  };
  add("Both", {"General/OK", "Shop/Buy All"});
  add("Other", {"Shop/Sell", "General/Buy"});
  helper->containsText = "buy,shop";
  helper->FindContainsText();
  EXPECT_TRUE(game.HasLogged("Found Both"));
  EXPECT_FALSE(game.HasLogged("Found Other"));
}
