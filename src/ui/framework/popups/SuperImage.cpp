#include "ui/framework/popups/SuperImage.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(SuperImage) {
  type.Field<&SuperImage::hole>("hole");
  type.Field<&SuperImage::margin>("margin");
}

void SuperImage::UpdateVertices(engine::Ref<engine::RectTransform> newHole, glm::vec4 newMargin) {
  hole = newHole;
  margin = newMargin;
  Changed();
}

void SuperImage::Draw(engine::Pen& pen) {
  const engine::Rect outer = Rectangle().OwnRect();
  const engine::Pen::Fill fill{GetColor(), GetColor()};
  if (!hole) return pen.Panel(outer, fill);
  const engine::Rect open = hole->OwnRect();
  const glm::vec2 low{open.Position().x + margin.x, open.Position().y + margin.w};
  const glm::vec2 high{open.Max().x - margin.z, open.Max().y - margin.y};
  pen.Panel(engine::Rect::Between(outer.Position(), {low.x, outer.Max().y}), fill);
  pen.Panel(engine::Rect::Between({high.x, outer.Position().y}, outer.Max()), fill);
  pen.Panel(engine::Rect::Between({low.x, outer.Position().y}, {high.x, low.y}), fill);
  pen.Panel(engine::Rect::Between({low.x, high.y}, {high.x, outer.Max().y}), fill);
}

}  // namespace Corvane
