#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Tavomir {

/// Has the rectangle around a content that has changed measured anew, and the column around that laid out.
class ContentSizeFilterRefresher : public engine::Component {
  DESCRIBED(ContentSizeFilterRefresher, engine::Component)

 public:
  /// The nearest ContentSizeFitter above, and the nearest VerticalLayoutGroup above that.
  void RefreshParent();
};

}  // namespace Tavomir
