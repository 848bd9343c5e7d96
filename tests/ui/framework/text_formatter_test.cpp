#include <gtest/gtest.h>

#include "engine/canvas/RichText.h"
#include "engine/content/Content.h"
#include "tests/TestRuntime.h"
#include "ui/framework/Formatter.h"
#include "ui/framework/Localizable.h"
#include "ui/framework/Localizer.h"
#include "ui/framework/TextConcat.h"
#include "ui/framework/TimeFormatter.h"
#include "ui/framework/TimePickers.h"

using namespace Corvane;

namespace {

struct TextFormatterTest : testing::Test {
  TestRuntime game;
  engine::Text* label = game.Spawn<engine::Text>("label");

  TextFormatterTest() {
    engine::Content::Current().Load(
        {{"localization/localizer", "l",
          "!Localizer\nresources: [!ref localization/en, !ref localization/de]\n"},
         {"localization/en", "en", R"(!LocaleResource
language: English
categories:
  - name: All
    translations: [[Time/d, d], [Time/h, h], [Time/m, m], [Time/s, s], [Time/day, day], [Time/days, days],
                   [Time/hour, hour], [Time/hours, hours], [Time/min, min], [Time/mins, mins], [Time/sec, sec],
                   [Time/secs, secs], [General/White Space, " "], [General/Back, Back], [General/OK, OK]]
)"},
         {"localization/de", "de", R"(!LocaleResource
language: German
categories: [{ name: All, translations: [[General/Back, Zurück]] }]
)"}});
    for (const std::string& mistake : engine::Content::Current().Errors()) ADD_FAILURE() << mistake;
    Localizer::Instance()->SetLanguage(SystemLanguage::English);
  }
};

}  // namespace

TEST_F(TextFormatterTest, WritesTimesInPartsOrInTotals) {
  using Unit = TimeFormatter::ComponentUnit;
  TimeFormatter f;
  EXPECT_EQ(f.Format(3725), "00:01:02:05");
  f.total = true;
  EXPECT_EQ(f.Format(3725), "00:01:62:3725");
  f.total = false;
  f.separator = " ";
  f.day.nonZero = f.hour.nonZero = true;
  f.second.must0 = Unit::Hour;
  f.day.format = f.hour.format = f.minute.format = f.second.format = "{0}{1}";
  f.format = TimeFormatter::Mode::CompactUnit;
  EXPECT_EQ(f.Format(3725), "1h 2m");
  EXPECT_EQ(f.Format(125), "2m 5s");
  f.separator = "";
  EXPECT_EQ(f.Format(125), "2m5s");
  f.separator = " ";
  f.format = TimeFormatter::Mode::VerboseUnit;
  f.day.format = f.hour.format = f.minute.format = f.second.format = "{0} {1}";
  EXPECT_EQ(f.Format(2 * 86400 + 3600), "2 days 1 hour 0 min");
  EXPECT_EQ(f.Format(-125), "-2 min -5 sec");
}

TEST_F(TextFormatterTest, WritesItsTextAfterEachChange) {
  auto* time = game.Spawn<TimeFormatter>([this](auto& t) { t.target = {label, "text"}; });
  time->SetRemaining(61);
  EXPECT_EQ(label->GetText(), "00:00:01:01");

  auto* formatter = game.Spawn<Formatter>([this](auto& f) { f.target = {label, "text"}; });
  formatter->SetTemplate("{0} of {1}");
  formatter->SetParam1("3");
  formatter->SetParam2("5");
  EXPECT_EQ(label->GetText(), "3 of 5");

  auto* connector = game.Spawn<TextConnector>([this](auto& c) { c.target = {label, "text"}; });
  connector->SetParam1("1");
  connector->SetParam2("2");
  EXPECT_EQ(label->GetText(), "1");
  connector->SetConnect(true);
  EXPECT_EQ(label->GetText(), "1 -> 2");

  auto* flatten = game.Spawn<TextFlatten>([this](auto& c) { c.target = {label, "text"}; });
  flatten->SetTemplate("<color=#ff0>big</color>\n1 < 2 <b>logs</b>");
  EXPECT_EQ(label->GetText(), "big 1 < 2 logs");

  game.log.clear();
  auto* lost = game.Spawn<TextConnector>("lost");
  lost->SetParam1("1");
  lost->SetParam1("2");
  EXPECT_EQ(game.log,
            std::vector<std::string>(2, "[Corvane.Formatter] Target is not valid (gameObject=lost)"));
}

TEST_F(TextFormatterTest, CollectsLinesInALabel) {
  auto* lines = label->Owner().Add<TextConcat>();
  lines->Clear({});
  lines->Append("one");
  lines->Append("two");
  EXPECT_EQ(label->GetText(), "one\ntwo");
  lines->Clear(3);
  EXPECT_EQ(label->GetText(), "3");
}

TEST_F(TextFormatterTest, FollowsTheLanguage) {
  auto* rich = game.Spawn<engine::RichText>();
  auto* other = game.Spawn<engine::Text>([](auto& t) { t.SetText("authored"); });
  game.log.clear();
  auto* localizable = game.Spawn<Localizable>([&](Localizable& l) {
    l.targets = {{"General/Back", {label, "text"}, {DataConverter::Type::UpperCaseString}},
                 {"General/OK", {rich, "text"}, {}},
                 {"General/Nowhere", {other, "text"}, {}},
                 {"General/OK", {other, "colour"}, {}}};
  });
  EXPECT_EQ(label->GetText(), "BACK");
  EXPECT_EQ(rich->GetText(), "OK");
  EXPECT_EQ(other->GetText(), "");
  EXPECT_EQ(game.log, (std::vector<std::string>{
                          "[Corvane.Localizable] No translation (key=General/Nowhere, gameObject=test)",
                          "[Corvane.Localizable] Target is not valid (key=General/OK, gameObject=test)"}));
  Localizer::Instance()->SetLanguage(SystemLanguage::German);
  EXPECT_EQ(label->GetText(), "ZURÜCK");
  localizable->SetEnabled(false);
  Localizer::Instance()->SetLanguage(SystemLanguage::English);
  EXPECT_EQ(label->GetText(), "ZURÜCK");
}

TEST(TimePickers, CountTicks) {
  EXPECT_EQ(TimeSpanPicker(1.5).ticks, 15'000'000);
  EXPECT_EQ(TimeSpanPicker(1.5).Seconds(), 1.5);
  DateTimePicker date;
  date.ticks = 86400LL * 10'000'000;
  EXPECT_EQ(date.DateTime(), engine::DateTime::Of(1970, 1, 2));
}
