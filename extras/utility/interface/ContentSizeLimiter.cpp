#include "utility/interface/ContentSizeLimiter.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(ContentSizeLimiter) {
  type.Field<&ContentSizeLimiter::maxWidth>("maxWidth");
  type.Field<&ContentSizeLimiter::maxHeight>("maxHeight");
}

LayoutSize ContentSizeLimiter::WantedSize(int axis) {
  const float limit = Limit(axis);
  LayoutSize wanted;
  for (ILayoutElement* other : Owner().GetAll<ILayoutElement>()) {
    if (other == this || limit < 0) continue;
    const LayoutSize size = other->WantedSize(axis);
    if (size.min > limit) wanted.min = limit;
    if (std::max(size.min, size.preferred) > limit) wanted.preferred = limit;
  }
  return wanted;
}

void ContentSizeLimiter::LayOut(int axis) {
  RectTransform& rect = RectTransform::Need(Owner());
  if (Limit(axis) >= 0 && rect.Size()[axis] > Limit(axis)) rect.SetSize(axis, Limit(axis));
}

}  // namespace ElbrinExtra
