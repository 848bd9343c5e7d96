/*
 * Breaks a text into lines and places its glyphs, in two stages. SetText does the costly work that
 * doesn't depend on width: it finds the breaks, splits the text into runs of one style, face and
 * direction, and shapes them into glyphs and advances. Arrange can then be called repeatedly with
 * other widths or scales; it reads those results and rebuilds only lines and letters. SetText
 * leaves the old lines in place, so Arrange has to follow before sizes, carets or links are asked
 * for. ICU counts in UTF-16 units, everything else here in letters of the UTF-32 text.
 */
#include "engine/canvas/TextLayout.h"

#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>

#include <algorithm>
#include <memory>

#include "engine/object/Static.h"
#include "engine/render/Sprite.h"

namespace engine {
namespace {

constexpr float kSpriteSize = 1.1f;  // of the letters

bool IsSpace(char32_t letter) {
  return letter == ' ' || letter == '\n' || letter == '\t' || letter == 0x3000;
}

bool MayRunLeft(char32_t c) {
  return (c >= 0x590 && c < 0x900) || (c >= 0xfb1d && c < 0xff00) || c == 0x200f;
}

/// The text as ICU reads it, and for each of its units the letter that it belongs to.
struct Utf16 {
  explicit Utf16(const std::u32string& from) {
    for (std::size_t i = 0; i < from.size(); ++i) {
      const char32_t c = from[i];
      // Letters above 0xffff take two units, and both point back to the same letter. 0x1f600
      // becomes 0xd83d and 0xde00.
      if (c > 0xffff) {
        text += static_cast<char16_t>(0xd7c0 + (c >> 10));
        letters.push_back(i);
      }
      text += static_cast<char16_t>(c > 0xffff ? 0xdc00 + (c & 0x3ff) : c);
      letters.push_back(i);
    }
    // One entry more than there are units, because ICU also reports the end of the text as a
    // boundary.
    letters.push_back(from.size());
  }
  std::int32_t Size() const { return static_cast<std::int32_t>(text.size()); }
  std::u16string text;
  std::vector<std::size_t> letters;
};

/// Knows where lines may end, in all languages.
struct LineBreaker {
  LineBreaker() {
    UErrorCode error = U_ZERO_ERROR;
    iterator.reset(ubrk_open(UBRK_LINE, "en", nullptr, 0, &error));
  }
  std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> iterator{nullptr, &ubrk_close};
};

}  // namespace

void TextLayout::SetText(StyledText text) {
  text_ = std::move(text);
  // Shape and CapHeight read the first part without asking, so there has to be one even for an
  // empty text.
  if (text_.parts.empty()) text_.parts.push_back({text_.text.size(), {}});
  FindBreaks();
  Shape();
}

void TextLayout::FindBreaks() {
  const std::u32string& text = text_.text;
  breaks_.assign(text.size() + 1, false);
  // Plain ASCII without spaces or hyphens is taken as one word, which spares ICU. No place is
  // marked then, not even the end, so readers of breaks_ check for the end of the text first.
  if (std::all_of(text.begin(), text.end(), [](char32_t c) { return c > ' ' && c < 0x7f && c != '-'; }))
    return;
  UBreakIterator* iterator = Static<LineBreaker>().iterator.get();
  UErrorCode error = U_ZERO_ERROR;
  const Utf16 units(text);
  // The iterator goes on pointing at these units, which are gone after this function; it needs a
  // new text before each use.
  ubrk_setText(iterator, units.text.data(), units.Size(), &error);
  for (std::int32_t at = ubrk_first(iterator); U_SUCCESS(error) && at != UBRK_DONE;
       at = ubrk_next(iterator)) {
    breaks_[units.letters[static_cast<std::size_t>(at)]] = true;
  }
}

std::vector<std::uint8_t> TextLayout::FindLevels() const {
  const std::u32string& text = text_.text;
  std::vector<std::uint8_t> levels(text.size(), 0);
  // Without letters that may run left, all levels stay 0 and the bidi pass is spared.
  if (std::none_of(text.begin(), text.end(), MayRunLeft)) return levels;
  const std::unique_ptr<UBiDi, decltype(&ubidi_close)> bidi(ubidi_open(), &ubidi_close);
  UErrorCode error = U_ZERO_ERROR;
  const Utf16 units(text);
  ubidi_setPara(bidi.get(), units.text.data(), units.Size(), UBIDI_DEFAULT_LTR, nullptr, &error);
  const UBiDiLevel* found = ubidi_getLevels(bidi.get(), &error);
  for (std::size_t i = 0; U_SUCCESS(error) && i < units.text.size(); ++i) levels[units.letters[i]] = found[i];
  return levels;
}

/// Letters that share their style, font and direction are shaped together.
void TextLayout::Shape() {
  runs_.clear();
  glyphs_.clear();
  const std::u32string& text = text_.text;
  advances_.assign(text.size(), 0);
  const std::vector<std::uint8_t> levels = FindLevels();
  std::uint32_t part = 0;
  for (std::size_t at = 0; at < text.size(); ++at) {
    while (text_.parts[part].end <= at && part + 1 < text_.parts.size()) ++part;
    const TextStyle& style = text_.parts[part].style;
    const Font& font = style.font ? *style.font : Font::Default();
    Run* last = runs_.empty() ? nullptr : &runs_.back();
    const bool continues = last && last->part == part && last->level == levels[at] && !style.sprite;
    // A space stays with the face of the run before it, so that it doesn't split words of a
    // fallback font into separate runs. A sprite starts a run of its own each time.
    const FontFace* face = style.sprite                     ? nullptr
                           : continues && IsSpace(text[at]) ? last->face
                                                            : &font.FaceFor(text[at]);
    if (continues && last->face == face) {
      last->to = at + 1;
    } else {
      runs_.push_back({at, at + 1, 0, 0, face, part, levels[at]});
    }
  }
  for (Run& run : runs_) {
    run.firstGlyph = glyphs_.size();
    const TextStyle& style = text_.parts[run.part].style;
    if (run.face) {
      run.face->Shape(text, run.from, run.to, run.level & 1, glyphs_);
    } else {
      const glm::vec2 size = style.sprite->Size();
      // In units of the letter size, like the advances of glyphs: a sprite of 64 by 32 is 2.2
      // wide.
      const float width = size.y > 0 ? kSpriteSize * size.x / size.y : kSpriteSize;
      glyphs_.push_back({0, 0, 0, width, static_cast<std::uint32_t>(run.from)});
    }
    run.glyphCount = glyphs_.size() - run.firstGlyph;
    for (std::size_t i = run.firstGlyph; i < glyphs_.size(); ++i) {
      ShapedGlyph& glyph = glyphs_[i];
      if (text[glyph.letter] == '\n') glyph.advance = 0;
      // Several glyphs of one letter add up. A letter without a glyph of its own, as in a
      // ligature, keeps 0, and EndOfLine and Nearest don't stop before it.
      advances_[glyph.letter] += glyph.advance * style.size;
    }
  }
}

std::size_t TextLayout::EndOfLine(std::size_t from, float width) const {
  const std::u32string& text = text_.text;
  std::size_t lastBreak = from;
  float x = 0;
  for (std::size_t i = from; i < text.size(); ++i) {
    if (breaks_[i]) lastBreak = i;
    if (text[i] == '\n') return i + 1;
    x += advances_[i];
    // With letters 10 wide and a width of 35, "ab cd" passes the limit at c and ends at 3, the
    // break before it. Spaces may hang over the edge. A word without a break is cut here, but i >
    // from leaves at least one letter on the line, or Arrange would never get on.
    if (x > width + 0.01f && i > from && !IsSpace(text[i]) && advances_[i] > 0) {
      return lastBreak > from ? lastBreak : i;
    }
  }
  return text.size();
}

/// Where a line ends that reaches to `to`: sooner when only one letter were left for the last line.
std::size_t TextLayout::WithoutLoneLetter(std::size_t from, std::size_t to, float width) const {
  const std::u32string& text = text_.text;
  if (to >= text.size() || text[to - 1] == '\n') return to;
  std::size_t end = to;
  // Looks at what is left up to the next line feed. Two real letters are enough to leave the line
  // alone; punctuation, spaces and letters without width don't count.
  for (int letters = 0; end < text.size() && text[end] != '\n'; ++end) {
    const bool isLetter =
        advances_[end] > 0 && !IsSpace(text[end]) && !u_ispunct(static_cast<UChar32>(text[end]));
    if (isLetter && ++letters > 1) return to;
  }
  for (std::size_t i = to - 1; i > from; --i) {
    const bool mayEnd = breaks_[i] || (!breaks_[to] && advances_[i] > 0);  // a cut word is cut elsewhere
    // Moves the end back only if the rest then still fits into one line. A word of seven letters
    // where six fit is split into five and two, not six and one.
    if (mayEnd) return EndOfLine(i, width) < end ? to : i;
  }
  return to;
}

void TextLayout::Arrange(float width, float scale, float lineSpacing, float align) {
  lines_.clear();
  letters_.clear();
  scale_ = scale;
  cutsWords_ = false;
  const std::u32string& text = text_.text;
  for (std::size_t from = 0, to = 0;; from = to) {
    // The advances are unscaled, so the width is converted instead: 200 at scale 0.5 has room for
    // 400.
    to = WithoutLoneLetter(from, EndOfLine(from, width / scale), width / scale);
    cutsWords_ |= to < text.size() && !breaks_[to];
    AddLine(from, to, scale, lineSpacing);
    // Runs at least once, so an empty text still has a line for the caret and for callers of
    // front(). A line feed at the very end adds an empty line after it.
    if (to >= text.size() && (to == from || text[to - 1] != '\n')) break;
  }
  // Without a limit, lines are aligned within the widest one.
  const float room = width < 1e6f ? width : Size().x;
  for (Line& line : lines_) {
    line.left = (room - line.width) * align;
    for (std::size_t i = 0; i < line.letterCount; ++i) letters_[line.firstLetter + i].place.x += line.left;
  }
}

void TextLayout::AddLine(std::size_t from, std::size_t to, float scale, float lineSpacing) {
  float above = 0, below = 0;
  std::size_t begin = 0;
  for (const StyledText::Part& part : text_.parts) {
    const bool isHere = begin < to && part.end > from;
    // An empty line at the end covers no part and takes its height from the last one.
    if (isHere || (from == to && &part == &text_.parts.back())) {
      const FontFace& face = (part.style.font ? *part.style.font : Font::Default()).MainFace();
      above = std::max(above, face.Ascent() * part.style.size * scale);
      below = std::max(below, face.Descent() * part.style.size * scale);
    }
    begin = part.end;
  }
  Line line{from, to, letters_.size(), 0, 0, 0, 0, 0, 0};
  line.top =
      lines_.empty() ? 0 : lines_.back().top + (lines_.back().bottom - lines_.back().top) * lineSpacing;
  line.baseline = line.top + above;
  line.bottom = line.baseline + below;

  std::vector<const Run*> runs;
  std::uint8_t highest = 0;
  for (const Run& run : runs_) {
    if (run.from >= to || run.to <= from) continue;
    runs.push_back(&run);
    highest = std::max(highest, run.level);
  }
  // For runs A, B, C, D with levels 0, 1, 2, 1, the first pass turns C alone and the second turns
  // B to D, which gives A, D, C, B.
  for (; highest > 0;
       --highest) {  // what runs against its surroundings is turned around, the innermost first
    const auto isInside = [highest](const Run* run) { return run->level >= highest; };
    for (auto it = runs.begin(); it != runs.end();) {
      const auto first = std::find_if(it, runs.end(), isInside);
      it = std::find_if_not(first, runs.end(), isInside);
      std::reverse(first, it);
    }
  }

  std::size_t textEnd = to;  // without the spaces at its end
  while (textEnd > from && IsSpace(text_.text[textEnd - 1])) --textEnd;
  float x = 0;
  for (const Run* run : runs) {
    const float size = text_.parts[run->part].style.size * scale;
    for (std::size_t i = run->firstGlyph; i < run->firstGlyph + run->glyphCount; ++i) {
      const ShapedGlyph& glyph = glyphs_[i];
      // A run can reach over several lines; each takes only its own glyphs.
      if (glyph.letter < from || glyph.letter >= to || text_.text[glyph.letter] == '\n') continue;
      const glm::vec2 place(x + glyph.x * size, line.baseline - glyph.y * size);
      letters_.push_back({run->face, glyph.id, place, glyph.advance * size, size, glyph.letter, run->part});
      x += glyph.advance * size;
      // Spaces at the end get letters, so that carets can stand there, but don't add to the width
      // used for alignment.
      if (glyph.letter < textEnd) line.width = x;
    }
  }
  line.letterCount = letters_.size() - line.firstLetter;
  lines_.push_back(line);
}

glm::vec2 TextLayout::Size() const {
  float width = 0;
  for (const Line& line : lines_) width = std::max(width, line.width);
  return {width, lines_.empty() ? 0 : lines_.back().bottom};
}

float TextLayout::CapHeight() const {
  const TextStyle& style = text_.parts.front().style;
  return (style.font ? *style.font : Font::Default()).MainFace().CapHeight() * style.size * scale_;
}

std::size_t TextLayout::Nearest(glm::vec2 point) const {
  const Line* line = &lines_.front();
  for (const Line& one : lines_) {
    if (point.y >= one.top) line = &one;
  }
  std::size_t end = line->to;
  // The place after a line feed belongs to the next line.
  if (end > line->from && text_.text[end - 1] == '\n') --end;
  std::size_t nearest = line->from;
  for (std::size_t i = line->from; i <= end; ++i) {
    // No caret may stand inside such a letter, so its later places are passed over.
    const bool isInside =
        i < text_.text.size() && i > line->from && advances_[i] <= 0;  // a letter of several parts
    if (!isInside && std::abs(CaretAt(i).x - point.x) < std::abs(CaretAt(nearest).x - point.x)) nearest = i;
  }
  return nearest;
}

glm::vec2 TextLayout::CaretAt(std::size_t place) const {
  const Line* line = &lines_.front();
  for (const Line& one : lines_) {
    if (place >= one.from) line = &one;
  }
  const Letter* before = nullptr;
  for (std::size_t i = line->firstLetter; i < line->firstLetter + line->letterCount; ++i) {
    const Letter& letter = letters_[i];
    if (letter.at == place) return {letter.place.x, line->baseline};
    // No glyph starts at the place, as at the end of a line or inside a ligature: the caret goes
    // behind the closest earlier letter. An empty line has none, and uses its left edge.
    if (letter.at < place && (!before || letter.at >= before->at)) before = &letter;
  }
  return {before ? before->place.x + before->advance : line->left, line->baseline};
}

std::int32_t TextLayout::LinkAt(glm::vec2 point) const {
  for (const Line& line : lines_) {
    // Where spacing below 1 makes lines overlap, the upper one is asked first.
    if (point.y < line.top || point.y >= line.bottom) continue;
    for (std::size_t i = line.firstLetter; i < line.firstLetter + line.letterCount; ++i) {
      const Letter& letter = letters_[i];
      if (point.x >= letter.place.x && point.x < letter.place.x + letter.advance) return StyleOf(letter).link;
    }
  }
  return -1;
}

}  // namespace engine
