#include "utility/interface/ContentSizeFilterRefresher.h"

#include "engine/canvas/LayoutGroup.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

namespace Tavomir {

DESCRIBE(ContentSizeFilterRefresher) {
  type.Method<&ContentSizeFilterRefresher::RefreshParent>("RefreshParent");
}

void ContentSizeFilterRefresher::RefreshParent() {
  const auto* fitter = Owner().GetInParents<ContentSizeFitter>(true);
  if (!fitter) return;
  Layout::Mark(RectTransform::Need(fitter->Owner()));
  if (const auto* column = fitter->Owner().GetInParents<VerticalLayoutGroup>(true)) {
    Layout::Mark(RectTransform::Need(column->Owner()));
  }
}

}  // namespace Tavomir
