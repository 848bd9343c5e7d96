#pragma once
#include "engine/base/Color.h"
#include "engine/base/Rect.h"
#include "engine/content/Asset.h"

namespace engine {

class Pen;

/// How a panel looks: its colours from top to bottom, round corners, a rim, a lip below on which a button
/// stands, a shine and a shadow. Lengths are units of the canvas.
class PanelStyle final : public Asset {
  DESCRIBED(PanelStyle, engine::Asset)
 public:
  Color top, bottom;
  float radius = 0;
  float border = 0;
  Color borderColor;
  float lip = 0;
  Color lipColor;
  Color shine{1, 1, 1, 0};
  float shadow = 0, shadowDown = 0;  // how soft, how far below
  Color shadowColor{0, 0, 0, 0.25f};

  /// Pressed, it lies on its lip.
  void Draw(Pen& pen, const Rect& box, const Color& color, bool isPressed) const;
};

}  // namespace engine
