#pragma once
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/canvas/Font.h"

namespace engine {

class Sprite;

struct TextStyle {
  const Font* font = nullptr;
  float size = 28;
  bool bold = false, italic = false;  // thickened or slanted: the font has no such letters
  std::optional<Color> color;         // in place of the whole text's
  std::int32_t link = -1;             // its number among the links
  const Sprite* sprite = nullptr;     // stands in place of the letter
};

/// A text without marks, and how its parts look.
struct StyledText {
  struct Part {
    std::size_t end;  // in letters of the text, as are all places in it
    TextStyle style;
  };
  std::u32string text;
  std::vector<Part> parts;
  std::vector<std::string> links;
};

/// Breaks a text into lines and places its letters, in any script. x runs to the right, y down from the top.
class TextLayout {
 public:
  struct Letter {
    const FontFace* face;  // null for a sprite
    std::uint32_t glyph;
    glm::vec2 place;  // of the pen, on the line
    float advance, size;
    std::uint32_t at;    // in the text
    std::uint32_t part;  // of the text
  };
  struct Line {
    std::size_t from, to;  // in the text
    std::size_t firstLetter, letterCount;
    float left, width, top, baseline, bottom;
  };

  void SetText(StyledText text);
  /// `scale` makes all letters larger or smaller; `align` is 0 for the left, 1 for the right.
  void Arrange(float width, float scale = 1, float lineSpacing = 1, float align = 0);

  const StyledText& Text() const { return text_; }
  const std::vector<Letter>& Letters() const { return letters_; }
  const std::vector<Line>& Lines() const { return lines_; }
  const TextStyle& StyleOf(const Letter& letter) const { return text_.parts[letter.part].style; }
  /// Of the lines as they stand now.
  glm::vec2 Size() const;
  /// Whether a line ends inside a word, because that is longer than the line.
  bool CutsWords() const { return cutsWords_; }
  /// How high capitals are in the first line.
  float CapHeight() const;

  /// The place in the text nearest to a point, and where the line under the caret is for such a place.
  std::size_t Nearest(glm::vec2 point) const;
  glm::vec2 CaretAt(std::size_t place) const;
  /// The number of the link there; -1 for none.
  std::int32_t LinkAt(glm::vec2 point) const;

 private:
  struct Run {
    std::size_t from, to;
    std::size_t firstGlyph, glyphCount;
    const FontFace* face;
    std::uint32_t part;
    std::uint8_t level;  // odd ones run from right to left
  };
  void FindBreaks();
  std::vector<std::uint8_t> FindLevels() const;
  void Shape();
  std::size_t EndOfLine(std::size_t from, float width) const;
  std::size_t WithoutLoneLetter(std::size_t from, std::size_t to, float width) const;
  void AddLine(std::size_t from, std::size_t to, float scale, float lineSpacing);

  StyledText text_;
  std::vector<Run> runs_;
  std::vector<ShapedGlyph> glyphs_;
  std::vector<float> advances_;  // of each letter of the text
  std::vector<bool> breaks_;     // whether a line may begin there
  std::vector<Letter> letters_;
  std::vector<Line> lines_;
  float scale_ = 1;
  bool cutsWords_ = false;
};

}  // namespace engine
