#include "utility/interface/ScrollFrameFitter.h"

#include <algorithm>

#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(ScrollFrameFitter) {
  type.Field<&ScrollFrameFitter::list>("list");
  type.Field<&ScrollFrameFitter::around>("around");
  type.Field<&ScrollFrameFitter::wideAround>("wideAround");
  type.Field<&ScrollFrameFitter::maxHeight>("maxHeight");
  type.Field<&ScrollFrameFitter::margin>("margin");
  type.Field<&ScrollFrameFitter::keepsTop>("keepsTop");
}

void ScrollFrameFitter::LayOut(int axis) {
  RectTransform& rect = RectTransform::Need(Owner());
  if (axis != 1 || !list || !rect.Parent()) return;
  const float room = std::min(maxHeight, rect.Parent()->Size().y - margin);
  const bool isWide = wideAround > 0 && Screen::Current().Aspect() > 1;
  const float height =
      std::min(room, Layout::WantedSize(*list, 1).preferred + (isWide ? wideAround : around));
  if (keepsTop) rect.SetPivot({rect.Pivot().x, 1 - room / height / 2});
  rect.SetSize(1, height);
}

void ScrollFrameFitter::OnEnable() {
  parent_ = RectTransform::Need(Owner()).Parent();
  if (parent_) parent_->SizeChanged.Set<&ScrollFrameFitter::OnRoomChanged>(this);
  OnRoomChanged();
}
void ScrollFrameFitter::OnDisable() {
  if (parent_) parent_->SizeChanged.Remove<&ScrollFrameFitter::OnRoomChanged>(this);
}

}  // namespace ElbrinExtra
