#include "screens/tutorial/ArrowFinder.h"

#include "engine/canvas/ScrollRect.h"
#include "engine/reflect/Describe.h"
#include "screens/common/ScrollToTop.h"
#include "screens/tutorial/CornerArrow.h"
#include "screens/tutorial/TutorialUIForcePressFollower.h"
#include "utility/runtime/DelayedActions.h"

DESCRIBE(ArrowFinder) {}

void ArrowFinder::OnEnable() {
  Extensions::WaitForNextFrame(*this, [this] { Find(); });  // the rows have no places yet
}

/// Lessons roll lists themselves.
void ArrowFinder::Find() const {
  const auto* arrow = Owner().GetInChildren<CornerArrow>();
  if (!arrow || TutorialUIForcePressFollower::CurrentForceRect()) return;
  constexpr float kSeconds = 0.35f;
  ScrollIntoView(*Owner().Get<engine::ScrollRect>(), engine::RectTransform::Need(*arrow->Owner().Parent()),
                 kSeconds);
}
