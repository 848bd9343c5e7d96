/*
 * Draws a panel from up to four layers, from back to front: shadow, lip, face and shine. Each is a
 * call of Pen::Panel, and later ones cover earlier ones, so their order matters.
 */
#include "engine/canvas/PanelStyle.h"

#include <algorithm>

#include "engine/canvas/Pen.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(PanelStyle) {
  type.Field<&PanelStyle::top>("top");
  type.Field<&PanelStyle::bottom>("bottom");
  type.Field<&PanelStyle::radius>("radius");
  type.Field<&PanelStyle::border>("border");
  type.Field<&PanelStyle::borderColor>("borderColor");
  type.Field<&PanelStyle::lip>("lip");
  type.Field<&PanelStyle::lipColor>("lipColor");
  type.Field<&PanelStyle::shine>("shine");
  type.Field<&PanelStyle::shadow>("shadow");
  type.Field<&PanelStyle::shadowDown>("shadowDown");
  type.Field<&PanelStyle::shadowColor>("shadowColor");
}

namespace {

constexpr float kShineInside = 5, kShineHeight = 0.42f;

}  // namespace

void PanelStyle::Draw(Pen& pen, const Rect& box, const Color& color, bool isPressed) const {
  if (shadow > 0) {
    // Only the opacity of the given colour counts here, so a tinted panel does not tint its
    // shadow.
    const Color dark{shadowColor.r, shadowColor.g, shadowColor.b, shadowColor.a * color.a};
    pen.Panel({box.x, box.y - shadowDown, box.width, box.height},
              {.top = dark, .bottom = dark, .radius = radius, .softness = shadow});
  }
  // In a box 100 high with a lip of 8, the face is 92 high and starts at 8. Pressed, it starts at
  // 0, the lip is left out and the upper 8 stay free.
  Rect face{box.x, box.y + lip, box.width, box.height - lip};
  if (isPressed) {
    face.y = box.y;
  } else if (lip > 0) {
    const Color below = lipColor * color;
    pen.Panel(box, {.top = below, .bottom = below, .radius = radius});
  }
  pen.Panel(face, {.top = top * color,
                   .bottom = bottom * color,
                   .radius = radius,
                   .border = border,
                   .edge = borderColor * color});
  if (shine.a <= 0) return;
  // The lower end has the same colour without opacity, so the shine fades without changing its
  // hue.
  const Color light = shine * color, none{light.r, light.g, light.b, 0};
  const float height = face.height * kShineHeight;
  pen.Panel(
      {face.x + kShineInside, face.yMax() - kShineInside - height, face.width - 2 * kShineInside, height},
      {.top = light, .bottom = none, .radius = std::max(2.0f, radius - kShineInside)});
}

}  // namespace engine
