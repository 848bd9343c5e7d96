#include "engine/text/Unicode.h"

#include <gtest/gtest.h>

TEST(Unicode, ReadsWhatItWritesAndMarksWhatIsBroken) {
  const std::string text = "a\u00e9\u20ac\U0001F333";
  EXPECT_EQ(engine::ToCharacters(text), U"a\u00e9\u20ac\U0001F333");
  EXPECT_EQ(engine::ToUtf8(engine::ToCharacters(text)), text);
  EXPECT_EQ(engine::ToCharacters("x\xc3"), U"x\ufffd") << "cut short";
  EXPECT_EQ(engine::ToCharacters("\xc0\xafy"), U"\ufffd\ufffdy") << "longer than need be";
  EXPECT_EQ(engine::ToCharacters("\xed\xa0\x80"), U"\ufffd") << "half a pair";
}

TEST(Unicode, ChangesCaseBeyondAscii) {
  EXPECT_EQ(engine::ToUpper("bäume 3"), "BÄUME 3");
  EXPECT_EQ(engine::ToLower("ÄRGER Лес"), "ärger лес");
  EXPECT_TRUE(engine::ContainsIgnoringCase("General/OK", "ral/ok"));
}
