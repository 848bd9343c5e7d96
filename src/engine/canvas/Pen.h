#pragma once
#include <optional>
#include <span>

#include "engine/base/Rect.h"
#include "engine/canvas/Drawing.h"
#include "engine/canvas/Font.h"
#include "engine/render/Texture.h"

namespace engine {

class Sprite;

/// How a point of a graphic's rectangle comes to the pixels of its canvas.
struct PixelPlace {
  glm::vec2 x{1, 0}, y{0, 1}, origin{0};
  glm::vec2 At(glm::vec2 point) const { return x * point.x + y * point.y + origin; }
  /// The way back; nothing for what has no area.
  std::optional<glm::vec2> Back(glm::vec2 pixel) const;
  bool operator==(const PixelPlace&) const = default;
};

/// Where things may be seen at all, in pixels: left, bottom, right, top; and how round the corners are.
struct Clip {
  glm::vec4 edges{-1e9f, -1e9f, 1e9f, 1e9f};
  float radius = 0;
  bool IsEmpty() const { return edges.x >= edges.z || edges.y >= edges.w; }
  bool Contains(glm::vec2 p) const {
    return p.x >= edges.x && p.y >= edges.y && p.x < edges.z && p.y < edges.w;
  }
  bool operator==(const Clip&) const = default;
};

/// A corner of a free shape.
struct DrawnVertex {
  glm::vec2 position;
  Color32 color;
  glm::vec2 picture{0};  // in its texture, from (0, 0), lower left, to (1, 1)
};

/// Draws a graphic, in the units of its rectangle: x to the right, y up, the pivot at (0, 0).
class Pen {
 public:
  /// `pixels` is how many a unit has while nothing is scaled: pictures are made for that size. `tint` colours
  /// everything.
  Pen(Drawing& drawing, const PixelPlace& place, float pixels, const Clip& clip, const Color& tint);

  /// Another one, whose (0, 0) lies at a point of this one, and whose x runs along `right`.
  Pen Turned(glm::vec2 point, glm::vec2 right) const;
  /// Of each panel and picture that follows, only so much of a turn is seen, clockwise from the top.
  void SetSlice(float slice) { slice_ = slice; }

  struct Fill {
    Color top, bottom;
    float radius = 0;
    float border = 0;  // the width of a rim inside
    Color edge{};
    float softness = 0;
  };
  void Panel(const Rect& box, const Fill& fill);
  /// A part of a sprite, from (0, 0), lower left, to (1, 1). A drawing is made for the whole size of the
  /// sprite on the screen.
  void Picture(const Sprite& sprite, const Rect& box, const Color& color, glm::vec2 wholeSize,
               const Rect& part = {0, 0, 1, 1});
  void Letter(const FontFace& face, std::uint32_t glyph, glm::vec2 place, const GlyphStyle& style,
              const Color& color);
  /// Three corners for each triangle. Without a texture it is plain.
  void Triangles(std::span<const DrawnVertex> vertices, std::span<const std::uint32_t> corners,
                 const Texture* texture = nullptr);

 private:
  std::array<glm::vec2, 4> Corners(const Rect& box) const;
  Quad NewQuad(Ink ink) const;
  Color32 Tinted(const Color& color) const { return ToColor32(color * tint_); }

  Drawing& drawing_;
  PixelPlace place_;
  float pixels_, zoom_;  // how much larger than planned everything is shown
  bool isUpright_;       // neither turned nor scaled: edges fall on whole pixels
  Clip clip_;
  Color tint_;
  float slice_ = 1;
};

}  // namespace engine
