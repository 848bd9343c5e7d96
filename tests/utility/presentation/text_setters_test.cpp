#include <gtest/gtest.h>

#include "engine/canvas/RichText.h"
#include "model/values/SecuredDouble.h"
#include "model/values/SecuredInt.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/BigTextSetter.h"
#include "utility/presentation/DisplayTimer.h"
#include "utility/presentation/TextSetter.h"

using engine::DateTime;
using engine::Text;

TEST(TextSetter, PutsValuesIntoItsTemplate) {
  TestRuntime game;
  Text* text = game.Spawn<engine::RichText>();
  auto* setter = text->Owner().Add<TextSetter_TMP>();
  setter->Set(7);
  EXPECT_EQ(text->GetText(), "") << "an empty template shows nothing";
  setter->replaceTemplate = "{0} of {1}";
  setter->Set(7, "ten");
  EXPECT_EQ(text->GetText(), "7 of ten");
  setter->Set();
  EXPECT_EQ(text->GetText(), "{0} of {1}");
  game.Spawn<TextSetter>()->Set(7);  // without a text
}

TEST(BigTextSetter, ShowsItsValuesOrWhatStandsForThem) {
  TestRuntime game;
  Text* text = game.Spawn<Text>();
  auto* setter = text->Owner().Add<BigTextSetter>();
  setter->SetFormat("{0} coins");
  EXPECT_EQ(text->GetText(), "{0} coins");
  EXPECT_TRUE(setter->Data().IsNothing());
  setter->defaultStr = "5";
  setter->Set();
  EXPECT_EQ(text->GetText(), "5 coins");
  setter->SetData(7);
  EXPECT_EQ(text->GetText(), "7 coins");
  setter->SetData(SecuredDouble(1500));
  EXPECT_EQ(text->GetText(), "1.5k coins");
  setter->replaceBracket = true;
  setter->SetData(SecuredInt(3), 10);
  setter->SetFormat("[0]/[1]");
  EXPECT_EQ(text->GetText(), "3/10");
  setter->ForceText("");
  EXPECT_EQ(text->GetText(), "");
}

TEST(DisplayTimer, CountsDownEachSecond) {
  TestRuntime game;
  Text* text = game.Spawn<Text>();
  auto* setter = text->Owner().Add<TextSetter>([](TextSetter& s) { s.replaceTemplate = "{0}"; });
  const auto show = [&](DisplayTimer::Type type) {
    return text->Owner().Add<DisplayTimer>([&](DisplayTimer& timer) {
      timer.textSetter = setter;
      timer.type = type;
    });
  };
  game.clock.SetUtc(DateTime::Of(2026, 5, 1, 23, 17, 45));
  DisplayTimer* timer = show(DisplayTimer::Type::NextHour);
  EXPECT_EQ(text->GetText(), "00:42:15");
  game.Run(2);
  EXPECT_EQ(text->GetText(), "00:42:13");
  Destroy(timer);

  timer = show(DisplayTimer::Type::Tomorrow);
  EXPECT_EQ(text->GetText(), "00:42:13");
  timer->SetTargetTime(DateTime::Of(2026, 5, 1, 23, 17, 7));
  EXPECT_EQ(text->GetText(), "00:00:40") << "how long ago it was";
}
