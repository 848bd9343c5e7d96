#include "ui/framework/popups/PopupContainer.h"

#include <algorithm>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ScrollRect.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "ui/framework/popups/PopupController.h"
#include "ui/framework/popups/SuperImage.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/ObjectExtensions.h"

namespace Corvane {

DESCRIBE(PopupContainer) {}

SuperImage* PopupContainer::Image() {
  if (!image_) image_ = Owner().Get<SuperImage>();
  return image_.Get();
}

engine::CanvasGroup* PopupContainer::Group() {
  if (!group_) group_ = Owner().Get<engine::CanvasGroup>();
  return group_.Get();
}

bool PopupContainer::Holds(const Popup& popup) const {
  return std::any_of(popups_.begin(), popups_.end(), [&](const auto& one) { return one.Get() == &popup; });
}

void PopupContainer::Remove(const Popup& popup) {
  std::erase_if(popups_, [&](const auto& one) { return !one || one.Get() == &popup; });
}

void PopupContainer::Dim(bool on) {
  SuperImage* image = Image();
  if (!image) return;
  if (on) image->UpdateVertices(nullptr, {});
  image->SetEnabled(on);
}

bool PopupContainer::Show(Popup& popup, bool animated, const engine::Value& data, bool dismissCurrent,
                          bool pauseCurrent) {
  if (Holds(popup)) {
    Logger::Error<PopupController>(this, "Frame already shown");
    return false;
  }
  Popup* current = Current();
  if (current && current->IsTopFrame()) {
    Logger::Error<PopupController>(this, "Cannot push on top popup");
    return false;
  }
  if (engine::CanvasGroup* group = Group()) {
    engine::Tweens::Stop(this);
    group->SetAlpha(1);
  }
  // Lists lie still, and show their top, until the popup is there.
  for (engine::ScrollRect* list : popup.Owner().GetAllInChildren<engine::ScrollRect>(true)) {
    list->SetEnabled(false);
    list->SetVerticalNormalizedPosition(1);
  }
  Dim(true);
  if (current && dismissCurrent && current->Dismissable()) {
    Remove(*current);
    current->SetListener(nullptr);
    current->Dismiss(true);
  } else if (current && pauseCurrent) {
    current->Pause(true);
  }
  popups_.emplace_back(&popup);
  popup.Owner().SetSiblingIndex(static_cast<int>(Owner().Children().size()) - 1);
  popup.SetListener(this);
  popup.Show(data, animated);
  return true;
}

void PopupContainer::Pop() {
  if (Popup* current = Current(); current && current->Dismissable()) current->Dismiss(true);
}

void PopupContainer::DismissAllPopups() {
  while (!popups_.empty()) {
    const engine::Ref<Popup> popup = popups_.back();
    if (!popup || popup->WorldSwitchingPersistent()) {
      popups_.pop_back();
      continue;
    }
    popup->SetListener(nullptr);
    if (Listener) Listener->OnBeginDismiss(*this, *popup);
    popup->Dismiss(false);
    if (!popup) continue;
    Remove(*popup);  // it may have opened another one over itself
    if (Listener) Listener->OnDismissed(*this, *popup);
  }
  Dim(false);
}

void PopupContainer::OnBeginShow(Popup& popup, const engine::Value& /*data*/, bool /*animated*/) {
  if (Listener) Listener->OnBeginShow(*this, popup);
}

void PopupContainer::OnShown(Popup& popup) {
  if (Listener) Listener->OnShown(*this, popup);
  for (engine::ScrollRect* list : popup.Owner().GetAllInChildren<engine::ScrollRect>(true)) {
    list->SetEnabled(true);
  }
}

void PopupContainer::OnPaused(Popup& popup) {
  if (Listener) Listener->OnPaused(*this, popup);
}
void PopupContainer::OnResumed(Popup& popup) {
  if (Listener) Listener->OnResumed(*this, popup);
}
void PopupContainer::OnResumedActive(Popup& popup) {
  if (Listener) Listener->OnResumedActive(*this, popup);
}

void PopupContainer::OnBeginDismiss(Popup& popup, bool animated, float duration) {
  if (Listener) Listener->OnBeginDismiss(*this, popup);
  if (!animated || PopupCount() != 1 || Current() != &popup) return;
  engine::CanvasGroup* group = Group();
  if (!group) return;
  engine::TweenNumber(group->Alpha(), 0, duration, [group](float alpha) { group->SetAlpha(alpha); })
      .SetPhase(engine::TweenPhase::Frame, true)
      .SetId(this)
      .Link(Owner());
}

void PopupContainer::OnDismissed(Popup& popup) {
  popup.SetListener(nullptr);
  Remove(popup);
  if (Popup* next = Current()) next->Resume(true);
  Dim(!popups_.empty());
  if (Listener) Listener->OnDismissed(*this, popup);
}

}  // namespace Corvane
