#include "utility/presentation/RectExtensions.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/render/Camera.h"
#include "utility/core/Math3DUtils.h"

using namespace engine;

namespace ElbrinExtra {

glm::vec3 ObjectExtensions::GetWorldCenter(const RectTransform& rt) {
  const auto corners = rt.WorldCorners();
  return (corners[0] + corners[2]) * 0.5f;
}

Bounds ObjectExtensions::GetWorldBounds(const RectTransform& rt) {
  return Math3DUtils::GetBounds(rt.WorldCorners());
}

Rect ObjectExtensions::GetScreenRect(const RectTransform& rt) {
  const Canvas* canvas = Canvas::Of(rt.Owner());
  const CanvasMode mode = canvas ? canvas->Root().Mode() : CanvasMode::World;
  if (mode == CanvasMode::World) return {};
  glm::vec3 low = rt.WorldCorners()[0], high = rt.WorldCorners()[2];
  const Camera* camera = canvas->Root().GetCamera();
  if (mode == CanvasMode::Camera && camera) {
    low = camera->WorldToScreen(low);
    high = camera->WorldToScreen(high);
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

RectTransform& ObjectExtensions::SetFullParent(RectTransform& rt) {
  SetFullParentAnchor(rt);
  rt.SetPivot({0.5f, 0.5f});
  rt.SetOffsetMin({0, 0});
  rt.SetOffsetMax({0, 0});
  return rt;
}

RectTransform& ObjectExtensions::SetFullParentAnchor(RectTransform& rt) {
  rt.SetAnchorMin({0, 0});
  rt.SetAnchorMax({1, 1});
  return rt;
}

RectTransform& ObjectExtensions::SetPivot(RectTransform& rt, float x, float y) {
  rt.SetPivot({x, y});
  return rt;
}

void ObjectExtensions::SetAlpha(Graphic& g, float a) {
  Color color = g.GetColor();
  color.a = a;
  g.SetColor(color);
}

}  // namespace ElbrinExtra
