/*
 * Turns a string and its style into placed letters and draws them. Setters that can alter letters
 * or their places end in Rewritten, which drops the shaping; the next reader shapes again through
 * Shaped, and Lines arranges the result for the rectangle's present size, shrinking it if asked.
 * Measuring and drawing share one layout, so the preferred sizes mark its arrangement as stale,
 * and Lines has to run before letters are read. RichText overrides Styled to read marks with its
 * sprites, and finds links under a point.
 */
#include "engine/canvas/Text.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Markup.h"
#include "engine/canvas/RichText.h"
#include "engine/canvas/SpriteSet.h"
#include "engine/canvas/TextLayout.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Unicode.h"

namespace engine {

DESCRIBE(Text) {
  type.Property<&Text::GetText, &Text::SetText>("text").Stored();
  type.Property<&Text::GetFont, &Text::SetFont>("font").Stored();
  type.Property<&Text::FontSize, &Text::SetFontSize>("fontSize").Stored();
  type.Property<&Text::ReadsMarkup, &Text::SetReadsMarkup>("readsMarkup").Stored();
  type.Property<&Text::Alignment, &Text::SetAlignment>("alignment").Stored();
  type.Property<&Text::Wraps, &Text::SetWraps>("wraps").Stored();
  type.Property<&Text::LineSpacing, &Text::SetLineSpacing>("lineSpacing").Stored();
  type.Property<&Text::BestFitSize, &Text::SetBestFitSize>("bestFitSize").Stored();
  type.Property<&Text::Outline, &Text::SetOutline>("outline").Stored();
  type.Property<&Text::OutlineColor, &Text::SetOutlineColor>("outlineColor").Stored();
}

DESCRIBE(RichText) { type.Property<&RichText::Sprites, &RichText::SetSprites>("sprites").Stored(); }

namespace {

// Has to stay above the 1e6 from which TextLayout::Arrange aligns lines to the widest of them
// instead of to the given width.
constexpr float kNoLimit = 1e7f;
constexpr int kFitSteps = 8;

}  // namespace

Text::Text() : layout_(std::make_unique<TextLayout>()) { hitTarget = false; }
Text::~Text() = default;

Font* Text::GetFont() const { return font_.Get(); }

void Text::Rewritten() {
  isShaped_ = false;
  Changed();
  Layout::Mark(*this);
}

TextStyle Text::PlainStyle() const {
  TextStyle style;
  style.font = font_.Get();
  style.size = fontSize_;
  return style;
}

StyledText Text::Styled() const {
  if (readsMarkup_) return ReadMarkup(text_, PlainStyle(), nullptr);
  StyledText plain{ToCharacters(text_), {}, {}};
  plain.parts.push_back({plain.text.size(), PlainStyle()});
  return plain;
}

TextLayout& Text::Shaped() {
  if (!isShaped_) {
    isShaped_ = true;
    // No rectangle has this size, so the next call of Lines arranges the new letters even if the
    // rectangle is the same.
    arrangedFor_ = glm::vec2(-1);
    layout_->SetText(Styled());
  }
  return *layout_;
}

float Text::PreferredWidth() {
  TextLayout& layout = Shaped();
  arrangedFor_ = glm::vec2(-1);
  layout.Arrange(kNoLimit);
  return std::ceil(layout.Size().x);
}

float Text::PreferredHeight() {
  TextLayout& layout = Shaped();
  arrangedFor_ = glm::vec2(-1);
  // Measured at full size, before any shrinking, and with the same wrapping as Lines.
  layout.Arrange(wraps_ ? Rectangle().Size().x : kNoLimit, 1, lineSpacing_);
  return std::ceil(layout.Size().y);
}

LayoutSize Text::WantedSize(int axis) { return {0, axis == 0 ? PreferredWidth() : PreferredHeight(), -1}; }

const TextLayout& Text::Lines() {
  TextLayout& layout = Shaped();
  const glm::vec2 size = Rectangle().Size();
  if (size == arrangedFor_) return layout;
  arrangedFor_ = size;
  const float align = PartOf(alignment_).x;
  const auto arrange = [&](float scale) {
    scale_ = scale;
    layout.Arrange(wraps_ ? size.x : kNoLimit, scale, lineSpacing_, align);
    const glm::vec2 needed = layout.Size();
    // A cut word counts as not fitting, even where the lines would have room. The half unit keeps
    // rounded-up preferred sizes and small errors from causing a shrink.
    return !layout.CutsWords() && needed.x <= size.x + 0.5f && needed.y <= size.y + 0.5f;
  };
  if (arrange(1) || bestFitSize_ <= 0 || bestFitSize_ >= fontSize_) return layout;
  // Halves the range between a scale taken as fitting and one known to be too large. From size 28
  // down to 14 it starts with 0.5 and 1 and tries 0.75 first; eight steps leave 1/512 between
  // them. The smallest size is used even if the text does not fit there.
  float fits = bestFitSize_ / fontSize_, tooLarge = 1;
  for (int i = 0; i < kFitSteps; ++i) {
    const float middle = (fits + tooLarge) / 2;
    (arrange(middle) ? fits : tooLarge) = middle;
  }
  // The last try may have been one that was too large, so the lines are made again with the best
  // scale.
  arrange(fits);
  return layout;
}

float Text::ShownSize() {
  Lines();
  return fontSize_ * scale_;
}

glm::vec2 Text::LinesOrigin() {
  const TextLayout& layout = Lines();
  const Rect box = Rectangle().OwnRect();
  const glm::vec2 size = layout.Size(), part = PartOf(alignment_);
  float down = (box.height - size.y) * part.y;
  if (part.y == 0.5f) {  // centred on its capitals, not on the room for accents and tails
    const float capitals =
        std::round(layout.CapHeight());  // so that two weights side by side stand on one line
    // In a box 40 high, with one line whose baseline is at 22 and capitals of 20, first is 2 and
    // down is 8. The capitals then reach from 10 to 30, with 10 free on both sides.
    const float first = layout.Lines().front().baseline - capitals, last = layout.Lines().back().baseline;
    down = (box.height - (last - first)) / 2 - first;
  }
  // Lines that may be longer than the rectangle are aligned among themselves only.
  const float right = wraps_ ? 0 : (box.width - size.x) * part.x;
  return {box.x + right, box.yMax() - down};
}

void Text::Draw(Pen& pen) {
  const TextLayout& layout = Lines();
  const glm::vec2 origin = LinesOrigin();
  const auto drawAll = [&](float outline) {
    for (const TextLayout::Letter& letter : layout.Letters()) {
      const TextStyle& style = layout.StyleOf(letter);
      const glm::vec2 place(origin.x + letter.place.x, origin.y - letter.place.y);
      Color color = style.color.value_or(GetColor());
      // A colour from a mark replaces that of the whole text, but still fades along with it.
      if (style.color) color.a *= GetColor().a;
      if (letter.face) {
        const Color rim{outlineColor_.r, outlineColor_.g, outlineColor_.b, outlineColor_.a * GetColor().a};
        pen.Letter(*letter.face, letter.glyph, place,
                   {.size = letter.size, .outline = outline, .bold = style.bold, .slanted = style.italic},
                   outline > 0 ? rim : color);
      } else if (outline <= 0) {
        const Rect box{place.x, place.y - letter.size * 0.2f, letter.advance, letter.size * 1.1f};
        pen.Picture(*style.sprite, box, {1, 1, 1, GetColor().a}, box.Size());
      }
    }
  };
  // All rims come before all letters, so that no rim covers the letter beside it. Sprites have
  // none and are drawn in the second pass only.
  if (outline_ > 0) drawAll(outline_);
  drawAll(0);
}

// ---- with marks

SpriteSet* RichText::Sprites() const { return sprites_.Get(); }
void RichText::SetSprites(Ref<SpriteSet> sprites) { Rewrite(sprites_, sprites); }

StyledText RichText::Styled() const { return ReadMarkup(GetText(), PlainStyle(), sprites_.Get()); }

std::string RichText::LinkAt(glm::vec2 screenPoint) {
  const Canvas* canvas = Canvas::Of(Owner());
  const std::optional<glm::vec2> point = canvas ? canvas->ToLocal(screenPoint, Owner()) : std::nullopt;
  if (!point) return {};
  const glm::vec2 origin = LinesOrigin();
  const std::int32_t link = Lines().LinkAt({point->x - origin.x, origin.y - point->y});
  return link < 0 ? std::string() : Lines().Text().links[static_cast<std::size_t>(link)];
}

}  // namespace engine
