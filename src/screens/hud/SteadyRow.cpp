#include "screens/hud/SteadyRow.h"

#include <algorithm>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

DESCRIBE(SteadyRow) {}

void SteadyRow::OnFrame() {
  constexpr float kRest = 0.4f;
  const float width = engine::RectTransform::Of(Owner())->Size().x;
  rest_ = width != width_ ? kRest : std::max(0.0f, rest_ - engine::Time().delta);
  width_ = width;
  Owner().Get<engine::CanvasGroup>()->SetInteractable(rest_ <= 0);
}
