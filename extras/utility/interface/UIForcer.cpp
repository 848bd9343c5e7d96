/*
 * Places four blockers at the edges of a target rectangle and shows or hides them through their
 * common root. Show stores the target, and OnFrame repeats the placing so that the blockers follow
 * it. A caller component passes its own rectangle as the target.
 */
#include "utility/interface/UIForcer.h"

#include "engine/canvas/RectTransform.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(UIForcer) {
  type.Field<&UIForcer::blockerRoot>("blockerRoot");
  type.Field<&UIForcer::blockerTop>("blockerTop");
  type.Field<&UIForcer::blockerBottom>("blockerBottom");
  type.Field<&UIForcer::blockerLeft>("blockerLeft");
  type.Field<&UIForcer::blockerRight>("blockerRight");
  type.Field<&UIForcer::autoUpdate>("autoUpdate");
  type.Method<&UIForcer::Hide>("Hide");
}
DESCRIBE(UIForcerCaller) {
  type.Field<&UIForcerCaller::forcer>("forcer");
  type.Method<&UIForcerCaller::Call>("Call");
  type.Method<&UIForcerCaller::Release>("Release");
}

void UIForcer::Show(Ref<RectTransform> target) {
  currentTarget_ = target;
  blockerRoot->Owner().SetActive(true);
  UpdateForcerArea();
}

void UIForcer::Hide() {
  // Without a target UpdateForcerArea does nothing, and no caller finds itself to be the current
  // one.
  currentTarget_ = nullptr;
  blockerRoot->Owner().SetActive(false);
}

bool UIForcer::IsActive() const { return blockerRoot && blockerRoot->Owner().IsActive(); }

void UIForcer::UpdateForcerArea() {
  if (!currentTarget_) return;
  const auto corners = currentTarget_->WorldCorners();
  const SceneObject& root = blockerRoot->Owner();
  // Opposite corners in the root's space, so the blockers have to lie directly under the root. A
  // target from (-50, -20) to (50, 30) puts the top one at y 30 and the left one at x -50.
  const glm::vec3 low = root.ToLocal(corners[0]), high = root.ToLocal(corners[2]);
  const auto put = [](const Ref<RectTransform>& blocker, int axis, float at) {
    if (!blocker) return;
    glm::vec3 place = blocker->Owner().LocalPosition();
    place[axis] = at;
    blocker->Owner().SetLocalPosition(place);
  };
  put(blockerTop, 1, high.y);
  put(blockerBottom, 1, low.y);
  put(blockerLeft, 0, low.x);
  put(blockerRight, 0, high.x);
}

void UIForcer::OnFrame() {
  if (autoUpdate && IsActive()) UpdateForcerArea();
}

void UIForcerCaller::Call() { forcer->Show(RectTransform::Of(Owner())); }

void UIForcerCaller::Release() {
  if (forcer->CurrentTarget() == RectTransform::Of(Owner())) forcer->Hide();
}

}  // namespace ElbrinExtra
