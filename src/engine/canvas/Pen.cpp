/*
 * Turns panels, pictures, letters and triangles, given in the units of a graphic, into quads in
 * the pixels of the canvas and adds them to a Drawing. PixelPlace carries points over, Corners
 * rounds them where nothing is turned or scaled, and NewQuad adds the clip and the slice. Letters
 * and smaller drawings are looked up in Pictures and added without a texture; larger drawings and
 * other sprites bring their texture along.
 */
#include "engine/canvas/Pen.h"

#include <glm/common.hpp>
#include <glm/exponential.hpp>
#include <glm/geometric.hpp>

#include "engine/canvas/Pictures.h"
#include "engine/render/Sprite.h"

namespace engine {
namespace {

constexpr float kLargestIcon = 1024;  // in pixels; larger drawings are textures of their own
constexpr float kSharpUpTo = 1.3f;    // more often than that enlarged, pictures are made anew

// Brings 0 to 1 onto the whole range of 16 bits, rounded: 0.5 becomes 32768. What lies outside is
// held at the edge, so a picture cannot repeat.
std::array<std::uint16_t, 2> InPicture(glm::vec2 part) {
  const glm::vec2 steps = glm::clamp(part, 0.0f, 1.0f) * 65535.0f + 0.5f;
  return {static_cast<std::uint16_t>(steps.x), static_cast<std::uint16_t>(steps.y)};
}

/// A box of a picture whose rows run from the top down, in the order of a quad's corners.
void SetPicture(Quad& quad, glm::vec2 upperLeft, glm::vec2 size) {
  // Corners go lower left, lower right, upper left, upper right. As rows run downwards here, the
  // lower corners get the larger y.
  quad.picture = {InPicture(upperLeft + glm::vec2(0, size.y)), InPicture(upperLeft + size),
                  InPicture(upperLeft), InPicture(upperLeft + glm::vec2(size.x, 0))};
}

void SetPicture(Quad& quad, const Pictures::Place& place, const Rect& part) {
  const glm::vec2 size = glm::vec2(place.size) * part.Size();
  // The part is measured from below but the rows from above, hence 1 - yMax: the upper half, with
  // yMax 1, starts at the first row.
  const glm::vec2 from = glm::vec2(place.at) + glm::vec2(place.size) * glm::vec2(part.x, 1 - part.yMax());
  constexpr float kPixel = 1.0f / Atlas::kSize;
  SetPicture(quad, from * kPixel, size * kPixel);
}

}  // namespace

// Solves the two equations of At by their determinant. With x (2, 0), y (0, 2) and origin (10,
// 10), pixel (14, 12) leads back to (2, 1). The determinant is 0 when the axes are parallel or one
// has no length.
std::optional<glm::vec2> PixelPlace::Back(glm::vec2 pixel) const {
  const float area = x.x * y.y - x.y * y.x;
  if (area == 0) return std::nullopt;
  const glm::vec2 way = pixel - origin;
  return glm::vec2(way.x * y.y - way.y * y.x, way.y * x.x - way.x * x.y) / area;
}

Pen::Pen(Drawing& drawing, const PixelPlace& place, float pixels, const Clip& clip, const Color& tint)
    : drawing_(drawing), place_(place), pixels_(pixels), clip_(clip), tint_(tint) {
  zoom_ = glm::max(glm::length(place.x), glm::length(place.y)) / pixels;
  // Both axes must match the planned scale within a thousandth, so a graphic that is evenly
  // enlarged does not count as upright either.
  isUpright_ = std::abs(place.x.x - pixels) < pixels * 1e-3f &&
               std::abs(place.y.y - pixels) < pixels * 1e-3f && std::abs(place.x.y) < pixels * 1e-3f &&
               std::abs(place.y.x) < pixels * 1e-3f;
  // Grows in powers of two, so a scale that changes smoothly does not ask for new pictures at
  // every step: zoom 1.5 doubles the size and 3 makes it fourfold, which is also the limit.
  if (zoom_ > kSharpUpTo) pixels_ *= glm::exp2(glm::ceil(glm::min(glm::log2(zoom_), 2.0f)));
}

std::array<glm::vec2, 4> Pen::Corners(const Rect& box) const {
  std::array<glm::vec2, 4> corners{place_.At(box.Position()), place_.At({box.xMax(), box.y}),
                                   place_.At({box.x, box.yMax()}), place_.At(box.Max())};
  if (isUpright_) {
    // Each corner is rounded by itself, so boxes that share an edge still meet on the same pixel.
    for (glm::vec2& corner : corners) corner = glm::floor(corner + 0.5f);
  }
  return corners;
}

Quad Pen::NewQuad(Ink ink) const {
  Quad quad{};
  quad.clip = clip_.edges;
  quad.clipRadius = clip_.radius;
  quad.ink = ink;
  quad.slice = slice_;
  return quad;
}

// `right` should have length 1, or the new axes change their scale. With (0, 1) the new x runs
// along the old y, and the new y against the old x. The new pen starts with a whole slice again.
Pen Pen::Turned(glm::vec2 point, glm::vec2 right) const {
  const PixelPlace place{place_.x * right.x + place_.y * right.y, place_.y * right.x - place_.x * right.y,
                         place_.At(point)};
  return {drawing_, place, pixels_, clip_, tint_};
}

void Pen::Panel(const Rect& box, const Fill& fill) {
  if (box.width <= 0 || box.height <= 0 || slice_ <= 0) return;
  Quad quad = NewQuad(Ink::Panel);
  std::array<glm::vec2, 4> corners = Corners(box);
  const glm::vec2 right = corners[1] - corners[0], up = corners[2] - corners[0];
  quad.half = glm::vec2(glm::length(right), glm::length(up)) * 0.5f;
  // Rounding can bring a thin box down to no width, and the division below needs both halves above
  // 0.
  if (quad.half.x <= 0 || quad.half.y <= 0) return;
  const float scale = glm::length(place_.x);
  quad.radius = fill.radius * scale;
  quad.border = fill.border * scale;
  quad.softness = fill.softness * scale;
  // Room for the soft edge, or for the pixel on which a hard one ends.
  const glm::vec2 more = (quad.softness + 1) * 0.5f / quad.half;
  // Each side moves out by softness + 1 pixels: for a width of 100 and a softness of 3, more.x is
  // 0.04, which makes 4 pixels. quad.half keeps the size of the box itself.
  quad.corners = {corners[0] - right * more.x - up * more.y, corners[1] + right * more.x - up * more.y,
                  corners[2] - right * more.x + up * more.y, corners[3] + right * more.x + up * more.y};
  quad.colors[0] = quad.colors[1] = Tinted(fill.bottom);
  quad.colors[2] = quad.colors[3] = Tinted(fill.top);
  quad.edge = Tinted(fill.edge);
  drawing_.Add(quad, nullptr);
}

void Pen::Picture(const Sprite& sprite, const Rect& box, const Color& color, glm::vec2 wholeSize,
                  const Rect& part) {
  if (box.width <= 0 || box.height <= 0 || wholeSize.x <= 0 || wholeSize.y <= 0 || slice_ <= 0) return;
  // The size comes from the whole sprite and the planned scale, not from the box, so all parts of
  // a sprite share one picture.
  const glm::vec2 size = glm::max(glm::floor(wholeSize * pixels_ + 0.5f), 1.0f);
  const bool isIcon = sprite.Drawing() && std::max(size.x, size.y) <= kLargestIcon;
  Quad quad = NewQuad(isIcon ? Ink::Icon : Ink::Texture);
  quad.corners = Corners(box);
  quad.half = glm::vec2(glm::distance(quad.corners[0], quad.corners[1]),
                        glm::distance(quad.corners[0], quad.corners[2])) *
                  0.5f -
              1.0f;  // the shader adds a pixel at each side, as panels have it
  quad.colors.fill(Tinted(color));
  if (isIcon) {
    SetPicture(quad, Pictures::Current().Icon(sprite, glm::ivec2(size)), part);
    return drawing_.Add(quad, nullptr);
  }
  const std::shared_ptr<const Texture> large = sprite.Drawing() ? Pictures::Current().Large(sprite) : nullptr;
  const Texture* texture = large ? large.get() : sprite.GetTexture();
  if (!texture) return;
  // The quad has only a plain pointer to the texture. Holding it here keeps it alive and makes
  // Pictures::FreeUnseen count it as in use.
  if (large) drawing_.held.push_back(large);
  const glm::vec2 whole(texture->Width(), texture->Height());
  const Rect inside = large ? Rect{0, 0, whole.x, whole.y} : sprite.TextureRect();
  // Rows of a texture run upwards, so unlike in the atlas the lower corners take the smaller y.
  const glm::vec2 low = (inside.Position() + inside.Size() * part.Position()) / whole;
  const glm::vec2 high = (inside.Position() + inside.Size() * part.Max()) / whole;
  quad.picture = {InPicture(low), InPicture({high.x, low.y}), InPicture({low.x, high.y}), InPicture(high)};
  drawing_.Add(quad, texture);
}

void Pen::Letter(const FontFace& face, std::uint32_t glyph, glm::vec2 place, const GlyphStyle& style,
                 const Color& color) {
  GlyphStyle drawn = style;
  drawn.size *= pixels_;
  drawn.outline *= pixels_;
  glm::vec2 at = place_.At(place);
  if (isUpright_) {
    // At x 10.3 the letter goes to 10.25: it is drawn with phase 1, a quarter of a pixel to the
    // right, and placed at pixel 10. Upwards it falls on whole pixels.
    const float left = glm::floor(at.x * 4 + 0.5f) / 4;  // the pen stands on quarters of a pixel
    drawn.phase = static_cast<std::uint8_t>((left - glm::floor(left)) * 4);
    at = {glm::floor(left), glm::floor(at.y + 0.5f)};
  }
  const Pictures::Place& picture = Pictures::Current().Letter(face, glyph, drawn);
  // Glyphs without a picture, and those for which the atlas had no room, have no size and are
  // skipped.
  if (picture.size.x <= 0) return;
  Quad quad = NewQuad(Ink::Letter);
  // Upright, one pixel of the picture is one of the canvas. Otherwise the axes are divided by the
  // size it was made for: a scale of 3 with pictures made for 4 shows each pixel at 0.75.
  const glm::vec2 right = isUpright_ ? glm::vec2(1, 0) : place_.x / pixels_;
  const glm::vec2 up = isUpright_ ? glm::vec2(0, 1) : place_.y / pixels_;
  const glm::vec2 size(picture.size);
  const glm::vec2 corner =
      at + right * static_cast<float>(picture.left) + up * (static_cast<float>(picture.top) - size.y);
  quad.corners = {corner, corner + right * size.x, corner + up * size.y,
                  corner + right * size.x + up * size.y};
  quad.colors.fill(Tinted(color));
  SetPicture(quad, picture, {0, 0, 1, 1});
  drawing_.Add(quad, nullptr);
}

void Pen::Triangles(std::span<const DrawnVertex> vertices, std::span<const std::uint32_t> corners,
                    const Texture* texture) {
  // One or two corners left over at the end draw nothing.
  for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
    Quad quad = NewQuad(texture ? Ink::Texture : Ink::Plain);
    for (std::size_t k = 0; k < 4; ++k) {
      // The fourth corner repeats the third, which folds the quad into a triangle.
      const DrawnVertex& vertex = vertices[corners[i + std::min<std::size_t>(k, 2)]];
      quad.corners[k] = place_.At(vertex.position);
      quad.colors[k] = Tinted(vertex.color);
      quad.picture[k] = InPicture(vertex.picture);
    }
    drawing_.Add(quad, texture);
  }
}

}  // namespace engine
