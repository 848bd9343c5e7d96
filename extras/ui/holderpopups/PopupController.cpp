#include "ui/holderpopups/PopupController.h"

#include <algorithm>

#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "ui/holderpopups/PopupUnderlayBG.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra::UI {

DESCRIBE(APopupController) {
  type.Field<&APopupController::holderTemplate>("holderTemplate");
  type.Field<&APopupController::popupTemplates>("popupTemplates");
  type.Field<&APopupController::events>("events");
  type.Property<&APopupController::TotalVisibility>("TotalVisibility");
  type.Method<&APopupController::CloseAll>("CloseAll");
}
DESCRIBE(APopupController::ConfigEvents) {
  type.Field<&APopupController::ConfigEvents::onVisibilityChanged>("onVisibilityChanged");
}
DESCRIBE(PopupController) {}

APopup* APopupController::TopPopup() const {
  return activePopups_.empty() ? nullptr : activePopups_.back().Get();
}
APopup* APopupController::SecondTopPopup() const {
  return activePopups_.size() < 2 ? nullptr : activePopups_[activePopups_.size() - 2].Get();
}

// ---- instances

const APopupController::Popups& APopupController::GetInstances(APopup* popupTemplate) {
  Popups& instances = instances_[popupTemplate];
  std::erase(instances, nullptr);  // those that were destroyed
  return instances;
}
APopup* APopupController::GetLastInstance(APopup* popupTemplate) {
  const Popups& instances = GetInstances(popupTemplate);
  return instances.empty() ? nullptr : instances.back().Get();
}

APopup* APopupController::InstantiatePopup(APopup* popupTemplate) {
  if (!popupTemplate) return nullptr;
  PopupHolder* holder = engine::Instantiate(*holderTemplate, &Owner());
  holder->Owner().SetActive(false);
  APopup* popup = engine::Instantiate(*popupTemplate, &holder->Owner());
  const auto index = static_cast<std::int32_t>(GetInstances(popupTemplate).size());
  popup->InstanceInfo = {popupTemplate, index};
  instances_[popupTemplate].emplace_back(popup);
  holder->Hold(popup, index);
  holder->events.onHolderVisibilityChanged.Set<&APopupController::OnHolderVisibilityChanged>(this);
  RefreshTotalVisibility();
  return popup;
}

// ---- opening and closing

APopup* APopupController::OpenTemplate(APopup* popupTemplate, const PopupOpenData& data,
                                       const PopupOpenParams& openParams) {
  if (!popupTemplate) return nullptr;
  APopup* instance = GetLastInstance(popupTemplate);
  return OpenInstance(instance ? instance : InstantiatePopup(popupTemplate), data, openParams);
}

APopup* APopupController::OpenInstance(APopup* instance, const PopupOpenData& data,
                                       const PopupOpenParams& openParams) {
  if (!instance || !instance->Holder()) return nullptr;
  std::erase(activePopups_, nullptr);  // those that were destroyed
  APopup* before = TopPopup();
  for (Popups* popups : {&openedPopups_, &activePopups_}) {
    std::erase(*popups, engine::Ref(instance));
    popups->emplace_back(instance);
  }
  if (before && before != instance) {
    if (openParams.closeCurrent) {
      before->RequestClose();
    } else if (!openParams.overlayCurrent) {
      before->Holder()->Pause(openParams.pauseParams);
    }
  }
  if (!openParams.keepAtBelow) instance->Holder()->BringToForemost();
  instance->Holder()->Open(data, openParams);
  PlaceBackgrounds();
  return instance;
}

void APopupController::Close(APopup* instance, const PopupCloseParams& closeParams) {
  const auto active = std::find(activePopups_.begin(), activePopups_.end(), engine::Ref(instance));
  if (!instance || active == activePopups_.end()) return;
  const APopup* below = instance == TopPopup() ? SecondTopPopup() : nullptr;
  activePopups_.erase(active);
  instance->Holder()->Close(closeParams, [this, closed = engine::Ref(instance)] {
    std::erase(openedPopups_, closed);
    RefreshTotalVisibility();
  });
  if (below && below->Holder()->IsPaused()) below->Holder()->Resume(closeParams.resumeParams);
  PlaceBackgrounds();
}

void APopupController::CloseAll() {
  const Popups popups = activePopups_;
  for (auto popup = popups.rbegin(); popup != popups.rend(); ++popup) Close(popup->Get());
}

void APopupController::RefreshTotalVisibility() {
  float total = 0;
  for (const auto& popup : openedPopups_) {
    const PopupHolder* holder = popup ? popup->Holder() : nullptr;
    if (holder) total = std::max(total, holder->ActualVisiblity());
  }
  if (total == totalVisibility_) return;
  totalVisibility_ = total;
  events.onVisibilityChanged(total);
}

void APopupController::PlaceBackgrounds() {
  int highest = 0;
  for (const auto& popup : activePopups_) {
    if (popup) highest = std::max(highest, popup->Holder()->Owner().SiblingIndex());
  }
  for (const auto& bg : ObjectExtensions::AutoGetAndCache(this, bgs_, true)) {
    if (bg) bg->Owner().SetSiblingIndex(highest - 1);
  }
}

}  // namespace ElbrinExtra::UI
