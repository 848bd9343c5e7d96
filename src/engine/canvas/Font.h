#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

/// A letter shape, as a font file counts them, and how the pen moves over it. For letters of the size 1.
struct ShapedGlyph {
  std::uint32_t id;
  float x, y, advance;
  std::uint32_t letter;  // the first of those in the text that it stands for
};

/// A glyph in pixels, one byte each, from the top row down.
struct GlyphPicture {
  int left = 0, top = 0;  // from the pen to the upper left corner; up is positive
  int width = 0, height = 0;
  std::vector<std::uint8_t> pixels;
};

struct GlyphStyle {
  float size = 16;                     // in pixels
  float outline = 0;                   // the width of a rim around the glyph, in pixels
  std::uint8_t phase = 0;              // quarters of a pixel to the right
  bool bold = false, slanted = false;  // for fonts that have no such letters of their own
  bool operator==(const GlyphStyle&) const = default;
};

/// One font file.
class FontFace {
 public:
  FontFace(const std::string& file, int index);
  ~FontFace();
  FontFace(const FontFace&) = delete;
  FontFace& operator=(const FontFace&) = delete;

  bool Has(char32_t letter) const;
  /// Appends the glyphs of a part of the text, from left to right.
  void Shape(std::u32string_view text, std::size_t from, std::size_t to, bool rightToLeft,
             std::vector<ShapedGlyph>& glyphs) const;
  GlyphPicture Draw(std::uint32_t glyph, const GlyphStyle& style) const;

  // For letters of the size 1: the room above and below the line.
  float Ascent() const { return ascent_; }
  float Descent() const { return descent_; }
  float CapHeight() const { return capHeight_; }

 private:
  struct Handles;
  std::unique_ptr<Handles> handles_;
  float ascent_, descent_, capHeight_;
};

/// What texts are written in. Letters that it lacks come from whatever font of the system has them.
class Font final : public Asset {
  DESCRIBED(Font, engine::Asset)
 public:
  /// Names as the system knows them, such as `Lato:black`; the first that has a letter draws it.
  std::vector<std::string> faces;
  Ref<Font> bold, italic;  // for parts of a text; without them the letters are thickened and slanted

  /// What texts use that name none.
  static const Font& Default();

  const FontFace& FaceFor(char32_t letter) const;
  const FontFace& MainFace() const { return FaceFor(U'x'); }
  /// Those that were drawn so far are forgotten, and drawn again for who needs them.
  void ClearLetters() const;

 private:
  mutable std::vector<const FontFace*> loaded_;
};

}  // namespace engine
