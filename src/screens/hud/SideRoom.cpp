#include "screens/hud/SideRoom.h"

#include <algorithm>

#include "engine/canvas/LayoutElement.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"
#include "screens/hud/RightUITrigger.h"

DESCRIBE(SideRoom) { type.Field<&SideRoom::width>("width"); }

/// Something below it wants to be seen.
bool SideRoom::IsNeeded() const {
  return std::ranges::any_of(Owner().Children(), [](const engine::SceneObject* child) {
    const auto* holder = child->Get<RightUITrigger>();
    return child->ActiveSelf() && (!holder || holder->Displaying());
  });
}

void SideRoom::OnFrame() {
  constexpr float kSeconds = 0.3f;
  const float target = IsNeeded() ? 1 : 0;
  if (open_ == target) return;
  const float step = engine::Time().delta / kSeconds;
  open_ = std::clamp(target, open_ - step, open_ + step);
  auto* room = Owner().Get<engine::LayoutElement>();
  room->SetSize({width * open_, room->Size().y});
}
