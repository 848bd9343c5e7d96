#include "screens/tutorial/CornerArrow.h"

#include <algorithm>

#include "engine/canvas/Image.h"
#include "engine/canvas/RectTransform.h"
#include "engine/reflect/Describe.h"
#include "screens/tutorial/TutorialUIForcePressFollower.h"

DESCRIBE(CornerArrow) {}

bool CornerArrow::IsCut() const {
  const auto frame = TutorialUIForcePressFollower::CurrentForceRect();
  if (!frame) return false;
  const auto mine = engine::RectTransform::Of(Owner())->WorldCorners(), its = frame->WorldCorners();
  const auto isWithin = [&its](glm::vec3 point) {
    return its[0].x <= point.x && point.x <= its[2].x && its[0].y <= point.y && point.y <= its[2].y;
  };
  return std::ranges::any_of(mine, isWithin) && !std::ranges::all_of(mine, isWithin);
}

void CornerArrow::OnLate() { Owner().Get<engine::Image>()->SetEnabled(!IsCut()); }
