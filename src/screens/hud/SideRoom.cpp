#include "screens/hud/SideRoom.h"

#include <algorithm>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/LayoutElement.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"
#include "screens/hud/RightUITrigger.h"
#include "screens/hud/SideButtonTimer.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(SideRoom) { type.Field<&SideRoom::width>("width"); }

/// What wants to be seen here.
engine::SceneObject* SideRoom::Shown() const {
  const auto& children = Owner().Children();
  const auto found = std::ranges::find_if(children, [](const engine::SceneObject* child) {
    const auto* holder = child->Get<RightUITrigger>();
    return child->ActiveSelf() && (!holder || holder->Displaying());
  });
  return found == children.end() ? nullptr : *found;
}

void SideRoom::Admit(bool isOffer) {
  constexpr std::ptrdiff_t kMostOffers = 2;
  hasOffer_ = false;  // whoever left makes room
  const auto offers =
      std::ranges::count_if(Owner().Parent()->Children(), [](const engine::SceneObject* neighbour) {
        const auto* room = neighbour->Get<SideRoom>();
        return room && room->hasOffer_;
      });
  isAdmitted_ = !isOffer || offers < kMostOffers;
  hasOffer_ = isOffer && isAdmitted_;
  auto* group = ElbrinExtra::ObjectExtensions::GetOrAddComponent<engine::CanvasGroup>(Owner());
  group->SetAlpha(isAdmitted_ ? 1 : 0);
  group->SetBlocksHits(isAdmitted_);
}

void SideRoom::OnFrame() {
  constexpr float kSeconds = 0.3f;
  const engine::SceneObject* shown = Shown();
  const bool isOffer = shown && shown->Get<SideButtonTimer>();
  if (isOffer != hasOffer_ || !isAdmitted_) Admit(isOffer);
  const float target = shown && isAdmitted_ ? 1 : 0;
  if (open_ == target) return;
  const float step = engine::Time().delta / kSeconds;
  open_ = std::clamp(target, open_ - step, open_ + step);
  auto* room = Owner().Get<engine::LayoutElement>();
  room->SetSize({width * open_, room->Size().y});
}
