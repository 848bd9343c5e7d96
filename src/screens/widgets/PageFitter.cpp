#include "screens/widgets/PageFitter.h"

#include "engine/canvas/ScrollRect.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(PageFitter) {}

void PageFitter::LayOut(int axis) {
  if (const auto* page = Owner().GetInChildren<engine::ScrollRect>()) list = page->content;
  ScrollFrameFitter::LayOut(axis);
}
