/*
 * Checks how texts are measured, broken into lines, shrunk, aligned and shaped, and how marks,
 * links and sprites inside them are read. Most tests set words on a Text of a given size and look
 * at the TextLayout it returns from Lines, which holds the lines and the placed letters. Places in
 * a text are counted in whole characters, not in bytes. The markup reader is also tested alone,
 * without a canvas.
 */
#include "engine/canvas/Text.h"

#include <gtest/gtest.h>

#include "engine/canvas/Markup.h"
#include "engine/canvas/RichText.h"
#include "engine/canvas/SpriteSet.h"
#include "engine/canvas/TextLayout.h"
#include "engine/render/Sprite.h"
#include "engine/text/Unicode.h"
#include "tests/engine/canvas/TestCanvas.h"

using namespace engine;

namespace {

class TextTest : public testing::Test {
 protected:
  // The text belongs to an object on the test canvas, so the reference stays good after the call
  // and a test may add several.
  Text& AddText(const std::string& words, glm::vec2 size = {400, 100}) {
    Text* text = game.AddRect({0, 0}, size).Owner().Add<Text>();
    text->SetText(words);
    return *text;
  }
  TestCanvas game;
};

}  // namespace

TEST_F(TextTest, SaysHowMuchRoomItNeeds) {
  Text& text = AddText("24 logs");
  const float width = text.PreferredWidth();
  EXPECT_GT(width, 60);
  // Twice the size of 28 that a text starts with, so the width has to double.
  text.SetFontSize(56);
  EXPECT_NEAR(text.PreferredWidth(), width * 2, 2);
  // The width is that of the widest line, so a second equal line leaves it unchanged. Each line
  // has 7 letters, counting the space, which makes 14 without the break.
  text.SetText("24 logs\n24 logs");
  EXPECT_NEAR(text.PreferredWidth(), width * 2, 2);
  EXPECT_NEAR(text.PreferredHeight(), 56 * 1.2f * 2, 2);
  EXPECT_EQ(text.Lines().Letters().size(), 14u) << "the line break is no letter";
  text.SetText("");
  EXPECT_EQ(text.PreferredWidth(), 0);
}

TEST_F(TextTest, WrapsBetweenWordsAndInsideTooLongOnes) {
  struct Case {
    const char* text;
    float width;
    std::vector<std::string> lines;
  };
  // A space or line break stays at the end of the line it closes, and an empty line is a line of
  // its own. A word too wide for any line is cut between letters. Chinese breaks without spaces,
  // yet the second line ends after two characters where the first held three, which keeps the last
  // two together.
  const Case cases[] = {{"saw speed", 400, {"saw speed"}},
                        {"saw speed", 90, {"saw ", "speed"}},
                        {"a\n\nb", 400, {"a\n", "\n", "b"}},
                        {"unbreakable", 80, {"unbre", "akab", "le"}},
                        {"木材工厂的卡车", 90, {"木材工", "厂的", "卡车"}},
                        {"saws of level 5", 175, {"saws of ", "level 5"}},
                        {"hardware 5", 120, {"hardware ", "5"}}};
  for (const Case& c : cases) {
    Text& text = AddText(c.text, {c.width, 400});
    std::vector<std::string> lines;
    for (const TextLayout::Line& line : text.Lines().Lines()) {
      // Lines name their range in the UTF-32 text, with the end left out. It is turned back to
      // UTF-8 to compare with the expected strings.
      lines.push_back(
          ToUtf8(std::u32string_view(text.Lines().Text().text).substr(line.from, line.to - line.from)));
    }
    EXPECT_EQ(lines, c.lines) << c.text;
  }
}

TEST_F(TextTest, ShrinksUntilItFits) {
  Text& text = AddText("a long text in a small place", {150, 40});
  EXPECT_GT(text.Lines().Size().y, 40);
  // Allows sizes down to 8. The shown size should land between that and 28, just small enough for
  // the height of 40.
  text.SetBestFitSize(8);
  EXPECT_LE(text.Lines().Size().y, 41);
  EXPECT_GT(text.ShownSize(), 8);
  EXPECT_LT(text.ShownSize(), 28);
  // The shrinking is worked out anew for each text, so a short one returns to the full size.
  text.SetText("short");
  EXPECT_EQ(text.ShownSize(), 28);
  // At 200 high there would be room to cut the word into lines at full size. It has to shrink to
  // one line instead.
  Text& word = AddText("unbreakable", {100, 200});
  word.SetBestFitSize(8);
  EXPECT_EQ(word.Lines().Lines().size(), 1u) << "rather small than cut";
}

TEST_F(TextTest, MovesWhenItIsAlignedAnew) {
  Text& text = AddText("24 logs");
  text.SetAlignment(Align::Left);
  EXPECT_EQ(text.Lines().Letters().front().place.x, 0);
  text.SetAlignment(Align::Right);
  // The line ends at the right edge of 400, so its first letter starts at 400 less the width of
  // the line.
  EXPECT_NEAR(text.Lines().Letters().front().place.x, 400 - text.Lines().Size().x, 0.1f);
}

TEST_F(TextTest, ShapesEveryScriptAndFindsItsLetters) {
  // Arabic letters join, and run to the left; the number between them does not.
  const TextLayout& arabic = AddText("شجرة 12").Lines();
  // Four Arabic letters, a space and two digits. Letters are listed from left to right as shown,
  // while their at gives the place in the text, so the first letter of the word comes last.
  ASSERT_EQ(arabic.Letters().size(), 7u);
  EXPECT_EQ(arabic.Letters().front().at, 5u);  // the 1 stands leftmost
  EXPECT_EQ(arabic.Letters().back().at, 0u);
  // Of Thai, Hindi, Hebrew, Greek and Russian no letter is missing, which would be glyph 0.
  for (const char* words : {"ต้นไม้", "पेड़", "עץ", "δέντρο", "дерево", "→ ★"}) {
    for (const TextLayout::Letter& letter : AddText(words).Lines().Letters())
      EXPECT_NE(letter.glyph, 0u) << words;
  }
}

TEST_F(TextTest, ReadsMarks) {
  struct Case {
    const char* text;
    const char32_t* plain;
  };
  // What cannot be read as a mark stays as plain text: an unknown name, a size that is too large,
  // an end without a beginning, a lone bracket.
  const Case cases[] = {{"<color=#FF0000>a</color>b", U"ab"}, {"<color=red><size=40>a</size></color>", U"a"},
                        {"a < b and <b>c", U"a < b and c"},   {"<wood>x</wood>", U"<wood>x</wood>"},
                        {"<size=9999>x", U"<size=9999>x"},    {"</color>x<", U"</color>x<"}};
  for (const Case& c : cases) {
    const StyledText text = ReadMarkup(c.text, {}, nullptr);
    EXPECT_EQ(text.text, c.plain);
    // The last part has to reach the end of the text, or some letters would have no style.
    EXPECT_EQ(text.parts.back().end, text.text.size());
  }
  // Makes one part for each letter. The 150% counts from the enclosing 20 and gives 30, and the
  // end of the inner mark brings back 20. After the last mark, e has the plain size 28 and no
  // colour of its own.
  const StyledText text =
      ReadMarkup("<size=20>a<size=150%>b</size>c</size><color=#01020304>d</color>e", {}, nullptr);
  ASSERT_EQ(text.parts.size(), 5u);
  EXPECT_EQ(text.parts[1].style.size, 30);
  EXPECT_EQ(text.parts[2].style.size, 20);
  EXPECT_EQ(text.parts[3].style.color, Color(Color32{1, 2, 3, 4}));
  EXPECT_EQ(text.parts[4].style.size, 28);
  EXPECT_FALSE(text.parts[4].style.color);
}

TEST_F(TextTest, FindsLinksAndShowsSprites) {
  // Twice as wide as high, so the sprite's advance is twice its height of 28 * 1.1.
  Texture picture(20, 10);
  auto sprite = Make<Sprite>();
  sprite->texture = &picture;
  sprite->SetName("log");
  auto set = Make<SpriteSet>();
  set->sprites = {sprite};
  auto* text = game.AddRect({0, 0}, {400, 60}).Owner().Add<RichText>();
  text->SetSprites(set);
  // The number 0 and the name log find the same sprite, and each becomes one placeholder
  // character. The set has no sprite 1, so that mark stays as text.
  text->SetText("<sprite=0><sprite=log><sprite=1> <link=\"https://timbrex.example\">here</link> there");
  EXPECT_EQ(text->Lines().Text().text, U"\ufffc\ufffc<sprite=1> here there");
  EXPECT_NEAR(text->Lines().Letters()[0].advance, 28 * 1.1f * 2, 0.1f);

  const TextLayout& lines = text->Lines();
  const std::size_t here = lines.Text().text.find(U"here");
  const auto at = [&](std::size_t place) {
    // Carets count downwards and the canvas upwards, so y is turned round. The small shift at the
    // end moves the point off the letter's edge and into it.
    const glm::vec2 caret = text->LinesOrigin() + glm::vec2(1, -1) * lines.CaretAt(place);
    return TestCanvas::kMiddle + caret + glm::vec2(2, 5);
  };
  EXPECT_EQ(text->LinkAt(at(here)), "https://timbrex.example");
  EXPECT_EQ(text->LinkAt(at(here + 3)), "https://timbrex.example");
  // Four letters and a space further on is the first letter of the next word, outside the link.
  EXPECT_EQ(text->LinkAt(at(here + 5)), "");
  EXPECT_EQ(text->LinkAt({0, 0}), "");
}
