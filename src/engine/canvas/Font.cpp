/*
 * Finds the system's fonts with fontconfig, shapes text with HarfBuzz and draws glyphs with
 * FreeType. A Font looks up its faces when the first letter is asked for and then picks a face for
 * each letter; what they all lack goes to a search through the system, whose hits and misses are
 * remembered by name. FontFiles owns the faces, one for each path and index, and the fonts hold
 * plain pointers to them.
 */
#include "engine/canvas/Font.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include <hb.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <stdexcept>

#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include FT_TRUETYPE_TABLES_H
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

#include "engine/canvas/Pictures.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Font) {
  type.Field<&Font::faces>("faces");
  type.Field<&Font::bold>("bold");
  type.Field<&Font::italic>("italic");
}

namespace {

constexpr float kSmall = 13, kSmallWeight = 0.25f;  // up to that size letters are so much thicker, in pixels

/// Reads which fonts the system has, once for the process.
void FindFonts() {
#ifdef __SANITIZE_ADDRESS__
  const __lsan::ScopedDisabler itForgetsAFewBytes;
#endif
  FcInit();
}

/// The library, and all font files in use.
struct FontFiles {
  FontFiles() {
    FindFonts();
    if (FT_Init_FreeType(&library)) throw std::runtime_error("FreeType does not start");
  }
  ~FontFiles() {
    // The destructors of the faces call FT_Done_Face, which must not run after the library has
    // ended. Without this line the map would be destroyed only after this body.
    faces.clear();
    FT_Done_FreeType(library);
  }

  const FontFace* Open(FcPattern* pattern);
  /// The system's font of that name, or the nearest to it.
  const FontFace* Find(const std::string& name);
  /// The system's font nearest to that name which has the letter; null if none has.
  const FontFace* FindFor(char32_t letter, const std::string& name);

  FT_Library library;
  std::map<std::pair<std::string, int>, std::unique_ptr<FontFace>> faces;
  std::map<std::string, std::vector<const FontFace*>> others;  // that have letters which this name lacks
  std::set<std::pair<std::string, char32_t>> missing;
};

FontFiles& Files() { return Static<FontFiles>(); }

// FreeType counts in 64ths of a pixel: 13 pixels become 832, and 0.25 becomes 16.
FT_Pos FromPixels(float x) { return std::lround(x * 64); }

using Pattern = std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)>;

Pattern ParseName(const std::string& name) {
  Pattern pattern(FcNameParse(reinterpret_cast<const FcChar8*>(name.c_str())), &FcPatternDestroy);
  // Fontconfig expects both substitutions, the rules of its configuration and then its defaults,
  // before a pattern is matched.
  FcConfigSubstitute(nullptr, pattern.get(), FcMatchPattern);
  FcDefaultSubstitute(pattern.get());
  return pattern;
}

/// Takes the inside of a letter out of its rim, which would darken a letter that fades. The letter's own edge
/// stays, so that nothing shines through between them.
void Hollow(GlyphPicture& rim, const GlyphPicture& letter) {
  // Both pictures are placed from the same pen, with up positive. A letter at left 1, top 10 in a
  // rim at left -1, top 12 begins 2 pixels to the right and 2 down.
  const int right = letter.left - rim.left, down = rim.top - letter.top;
  if (std::min(right, down) < 0 || right + letter.width > rim.width || down + letter.height > rim.height)
    return;
  for (int y = 1; y + 1 < letter.height; ++y) {
    for (int x = 1; x + 1 < letter.width; ++x) {
      const std::uint8_t* pixel = letter.pixels.data() + y * letter.width + x;
      // Only a full pixel with four full neighbours is cleared. The loops leave out the outermost
      // rows and columns, so these neighbours exist.
      const int around[] = {0, -1, 1, -letter.width, letter.width};
      if (std::all_of(std::begin(around), std::end(around), [pixel](int way) { return pixel[way] == 255; }))
        rim.pixels[static_cast<std::size_t>((y + down) * rim.width + x + right)] = 0;
    }
  }
}

}  // namespace

const FontFace* FontFiles::Open(FcPattern* pattern) {
  FcChar8* file = nullptr;
  int index = 0;
  if (!pattern || FcPatternGetString(pattern, FC_FILE, 0, &file) != FcResultMatch) return nullptr;
  FcPatternGetInteger(pattern, FC_INDEX, 0, &index);
  // Copied, because the string belongs to the pattern, which Find and FindFor free right after
  // this call.
  const std::string path = reinterpret_cast<const char*>(file);
  std::unique_ptr<FontFace>& face = faces[{path, index}];
  // If the file cannot be read, the constructor throws and the entry stays empty, so the next call
  // tries again.
  if (!face) face = std::make_unique<FontFace>(path, index & 0xffff);
  return face.get();
}

const FontFace* FontFiles::Find(const std::string& name) {
  const Pattern pattern = ParseName(name);
  FcResult result;
  return Open(Pattern(FcFontMatch(nullptr, pattern.get(), &result), &FcPatternDestroy).get());
}

const FontFace* FontFiles::FindFor(char32_t letter, const std::string& name) {
  std::vector<const FontFace*>& known = others[name];
  const auto has = [letter](const FontFace* face) { return face->Has(letter); };
  // Faces found earlier for this name come first, which saves a search and keeps letters of one
  // script in the same face where possible.
  const auto found = std::find_if(known.begin(), known.end(), has);
  if (found != known.end()) return *found;
  if (missing.count({name, letter})) return nullptr;

  const Pattern pattern = ParseName(name);
  FcCharSet* letters = FcCharSetCreate();
  FcCharSetAddChar(letters, letter);
  // Makes fontconfig prefer fonts with this letter. The pattern keeps its own reference to the
  // set, so ours can be given up at once.
  FcPatternAddCharSet(pattern.get(), FC_CHARSET, letters);
  FcCharSetDestroy(letters);
  FcResult result;
  const FontFace* face = Open(Pattern(FcFontMatch(nullptr, pattern.get(), &result), &FcPatternDestroy).get());
  // The nearest match need not have the letter, so it is asked. It cannot be in the list yet, or
  // the search above would have found it.
  if (face && has(face)) return known.emplace_back(face);
  missing.insert({name, letter});
  return nullptr;
}

// ---- one file

struct FontFace::Handles {
  FT_Face outlines = nullptr;
  hb_font_t* shaper = nullptr;
  float unit = 1;  // of the file, for letters of the size 1
};

FontFace::FontFace(const std::string& file, int index) : handles_(std::make_unique<Handles>()) {
  if (FT_New_Face(Files().library, file.c_str(), index, &handles_->outlines)) {
    throw std::runtime_error("the font " + file + " cannot be read");
  }
  const FT_Face face = handles_->outlines;
  hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
  hb_face_t* shapes = hb_face_create(blob, static_cast<unsigned>(index));
  handles_->shaper = hb_font_create(shapes);
  // The font holds the face and the face holds the blob, so only our own references end here.
  hb_face_destroy(shapes);
  hb_blob_destroy(blob);

  // HarfBuzz and FreeType give sizes in units of the file. With 1000 units per EM, an advance of
  // 500 becomes 0.5. The lower bound of 1 avoids a division by zero for fonts that state none.
  handles_->unit = 1 / static_cast<float>(std::max<int>(face->units_per_EM, 1));
  // The gap is split evenly above and below. With height 1200, ascender 950 and descender -200 it
  // is 50, which gives an ascent of 0.975 and a descent of 0.225 at 1000 units per EM.
  const int gap = std::max(face->height - face->ascender + face->descender, 0);  // between two lines
  ascent_ = (static_cast<float>(face->ascender) + static_cast<float>(gap) / 2) * handles_->unit;
  descent_ = (static_cast<float>(-face->descender) + static_cast<float>(gap) / 2) * handles_->unit;
  const auto* table = static_cast<TT_OS2*>(FT_Get_Sfnt_Table(face, FT_SFNT_OS2));
  // A font without this table, or without a height of capitals in it, gets 0.7.
  capHeight_ = table && table->sCapHeight > 0 ? static_cast<float>(table->sCapHeight) * handles_->unit : 0.7f;
}

FontFace::~FontFace() {
  hb_font_destroy(handles_->shaper);
  FT_Done_Face(handles_->outlines);
}

bool FontFace::Has(char32_t letter) const { return FT_Get_Char_Index(handles_->outlines, letter) != 0; }

void FontFace::Shape(std::u32string_view text, std::size_t from, std::size_t to, bool rightToLeft,
                     std::vector<ShapedGlyph>& glyphs) const {
  hb_buffer_t* buffer = hb_buffer_create();
  // Passes the whole text and marks the part, so that letters at its ends can join with their
  // neighbours outside, and the clusters count from the beginning of the whole text.
  hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(text.data()),
                      static_cast<int>(text.size()), static_cast<unsigned>(from),
                      static_cast<int>(to - from));
  hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  // Fills in only what is not set yet, here script and language; the direction stays.
  hb_buffer_guess_segment_properties(buffer);
  hb_shape(handles_->shaper, buffer, nullptr, 0);
  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  for (unsigned i = 0; i < count; ++i) {
    const auto size = [unit = handles_->unit](hb_position_t x) { return static_cast<float>(x) * unit; };
    // After shaping, codepoint is the number of the glyph in the font and no longer a letter.
    glyphs.push_back({infos[i].codepoint, size(places[i].x_offset), size(places[i].y_offset),
                      size(places[i].x_advance), infos[i].cluster});
  }
  hb_buffer_destroy(buffer);
}

GlyphPicture FontFace::Draw(std::uint32_t glyph, const GlyphStyle& style) const {
  const FT_Face face = handles_->outlines;
  // At 72 dots per inch a point is a pixel. A width of 0 means the same as the height.
  FT_Set_Char_Size(face, 0, FromPixels(style.size), 72, 72);
  GlyphPicture picture;
  if (FT_Load_Glyph(face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0 ||
      face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) {
    return picture;
  }
  FT_Outline& outline = face->glyph->outline;
  if (style.slanted) {
    // In parts of 0x10000: each pixel of height shifts the outline 0x3800, about 0.22 pixels, to
    // the right.
    const FT_Matrix slant{0x10000, 0x3800, 0, 0x10000};
    FT_Outline_Transform(&outline, &slant);
  }
  // Bold at size 40 adds 2 pixels; at size 13 it adds 0.65 and the 0.25 for small letters.
  const float weight = (style.bold ? style.size / 20 : 0) + (style.size <= kSmall ? kSmallWeight : 0);
  if (weight > 0) FT_Outline_Embolden(&outline, FromPixels(weight));
  // A quarter of a pixel is 16 of 64 parts, so phase 3 moves the outline by 0.75 pixels.
  FT_Outline_Translate(&outline, style.phase * 16, 0);

  FT_Glyph drawn;
  if (FT_Get_Glyph(face->glyph, &drawn)) return picture;
  if (style.outline > 0) {
    FT_Stroker stroker;
    FT_Stroker_New(Files().library, &stroker);
    FT_Stroker_Set(stroker, FromPixels(style.outline), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND,
                   0);
    // Takes the outer border only and frees the former glyph. The result is a filled shape, which
    // is why Hollow follows below.
    FT_Glyph_StrokeBorder(&drawn, stroker, 0, 1);
    FT_Stroker_Done(stroker);
  }
  // On success the outline is freed and replaced by the bitmap, on failure it stays; either way
  // one glyph is left to free.
  if (!FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, 1)) {
    const auto* bitmap = reinterpret_cast<FT_BitmapGlyph>(drawn);
    picture.left = bitmap->left;
    picture.top = bitmap->top;
    picture.width = static_cast<int>(bitmap->bitmap.width);
    picture.height = static_cast<int>(bitmap->bitmap.rows);
    for (int y = 0; y < picture.height; ++y) {
      // Rows are copied one by one, since the pitch may be larger than the width.
      const std::uint8_t* row = bitmap->bitmap.buffer + y * bitmap->bitmap.pitch;
      picture.pixels.insert(picture.pixels.end(), row, row + picture.width);
    }
  }
  FT_Done_Glyph(drawn);
  // Draws the letter again with the same phase and weight, so that it fits into the rim. The
  // outline of 0 ends the recursion.
  if (style.outline > 0)
    Hollow(picture, Draw(glyph, {style.size, 0, style.phase, style.bold, style.slanted}));
  return picture;
}

// ---- what texts use

const Font& Font::Default() {
  struct Holder {
    std::shared_ptr<Font> font = Make<Font>();
    Holder() { font->faces = {"Lato:bold"}; }
  };
  return *Static<Holder>().font;
}

const FontFace& Font::FaceFor(char32_t letter) const {
  const std::string plain = "Lato";
  if (loaded_.empty()) {
    for (const std::string& name : faces) {
      if (const FontFace* face = Files().Find(name)) loaded_.push_back(face);
    }
    if (loaded_.empty()) loaded_.push_back(Files().Find(plain));
    if (!loaded_.front()) throw std::runtime_error("the system has no fonts");
  }
  for (const FontFace* face : loaded_) {
    if (face->Has(letter)) return *face;
  }
  const FontFace* other = Files().FindFor(letter, faces.empty() ? plain : faces.front());
  // If no font has the letter, the first face has to do, so callers get a face in any case.
  return other ? *other : *loaded_.front();
}

void Font::ClearLetters() const {
  // Faces are shared by path and index, so this also concerns other fonts that use the same ones.
  for (const FontFace* face : loaded_) Pictures::Current().Forget(*face);
}

}  // namespace engine
