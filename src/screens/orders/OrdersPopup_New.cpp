#include "screens/orders/OrdersPopup_New.h"

#include <cmath>

#include "app/world/World.h"
#include "commerce/orders/OrderManager.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Mask.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "screens/common/CommonUI.h"
#include "screens/orders/OrderListView.h"
#include "screens/orders/OrderSub_AutoInfo.h"
#include "screens/orders/OrderSub_ConstructionInfo.h"
#include "screens/orders/OrderSub_PendingInfo.h"
#include "screens/orders/OrderSub_WaitingNew.h"
#include "utility/interface/CanvasGroupModifier.h"
#include "utility/interface/LayoutElementModifier.h"
#include "utility/interface/LayoutRefresher.h"
#include "utility/runtime/ObjectExtensions.h"

using ElbrinExtra::LayoutElementModifier;

DESCRIBE(OrdersPopup_New) {
  using Self = OrdersPopup_New;
  type.Field<&Self::completedList>("completedList");
  type.Field<&Self::processingList>("processingList");
  type.Field<&Self::queueingList>("queueingList");
  type.Field<&Self::constructionRequestList>("constructionRequestList");
  type.Field<&Self::pendingInfo>("pendingInfo");
  type.Field<&Self::waitingNew>("waitingNew");
  type.Field<&Self::autoInfo>("autoInfo");
  type.Field<&Self::constructionInfo>("constructionInfo");
  type.Field<&Self::listLayoutRefresher>("listLayoutRefresher");
  type.Field<&Self::bizPoints>("bizPoints");
  type.Field<&Self::sectionEase>("sectionEase");
  type.Method<&Self::OnOrdersChanged>("OnOrdersChanged");
  type.Method<&Self::OnAutoInfoNeedResize>("OnAutoInfoNeedResize");
  type.Method<&Self::OnConstructionInfoNeedResize>("OnConstructionInfoNeedResize");
}

std::vector<engine::Component*> OrdersPopup_New::Sections() const {
  return {completedList.Get(),  pendingInfo.Get(),     waitingNew.Get(),
          processingList.Get(), queueingList.Get(),    constructionRequestList.Get(),
          autoInfo.Get(),       constructionInfo.Get()};
}

void OrdersPopup_New::OnWake() {
  // Shadows and ribbons stand out; below, there is always a gap before the next row.
  constexpr glm::vec4 kAround{24, 24, 24, -12};
  for (engine::Component* section : Sections()) {
    if (!section) continue;
    ElbrinExtra::ObjectExtensions::GetOrAddComponent<LayoutElementModifier>(section->Owner());
    section->Owner().Add<engine::Mask>([kAround](engine::Mask& mask) {
      mask.SetMargin(kAround);
      mask.SetEnabled(false);
    });
  }
}

void OrdersPopup_New::OnEnable() {
  manager_ = World() ? World()->OrderManager() : nullptr;
  SetupLists();
  for (engine::Component* section : Sections()) AnimateSection(section, /*instant=*/true);
  if (CommonUI* ui = CommonUI::Current()) ui->bizTextSpecific = bizPoints;
}

void OrdersPopup_New::OnDisable() {
  manager_ = nullptr;
  if (CommonUI* ui = CommonUI::Current()) ui->bizTextSpecific = nullptr;
}

void OrdersPopup_New::OnOrdersChanged() {
  for (engine::Component* section : Sections()) HoldHeight(section);
  SetupLists();
  for (engine::Component* section : Sections()) AnimateSection(section, /*instant=*/false);
  TriggerChangeAll();
}
void OrdersPopup_New::OnAutoInfoNeedResize(bool justEnabled) { AnimateSection(autoInfo.Get(), justEnabled); }
void OrdersPopup_New::OnConstructionInfoNeedResize(bool justEnabled) {
  AnimateSection(constructionInfo.Get(), justEnabled);
}

/// Accepted orders stand in the book in the order in which they were accepted.
void OrdersPopup_New::SetupLists() {
  if (!manager_) return;
  std::vector<std::shared_ptr<Order>> completed, processing, queueing, requested;
  for (const auto& one : manager_->Orders()) {
    if (one->IsFulfilled()) {
      completed.push_back(one);
    } else if (one->isAccepted && !one->isCanceled) {
      (processing.empty() ? processing : queueing).push_back(one);
    } else if (one->IsForConstruction()) {
      requested.push_back(one);
    }
  }
  completedList->QuickSetup(completed);
  processingList->QuickSetup(processing);
  queueingList->QuickSetup(queueing);
  constructionRequestList->QuickSetup(requested);
  if (listLayoutRefresher) listLayoutRefresher->Refresh();
}

/// Lists are laid out as soon as they are filled, and shall open and close from where they stand.
void OrdersPopup_New::HoldHeight(engine::Component* section) {
  auto* modifier = section ? section->Owner().Get<LayoutElementModifier>() : nullptr;
  if (!modifier || modifier->ManagedHeight()) return;
  modifier->SetManagedHeight(engine::RectTransform::Need(section->Owner()).Size().y);
}

void OrdersPopup_New::AnimateSection(engine::Component* section, bool instant) {
  constexpr float kSeconds = 0.5f;
  auto* modifier = section ? section->Owner().Get<LayoutElementModifier>() : nullptr;
  if (!modifier) return;
  engine::Tweens::Stop(modifier);
  const auto* part = dynamic_cast<const IOrderSection*>(section);
  const bool isShown = !part || part->IsNeeded();
  auto* mask = section->Owner().Get<engine::Mask>();
  const auto finish = [=] {
    modifier->SetManagedHeight(isShown ? std::nullopt : std::optional(0.0f));
    modifier->SetIsOn(isShown);
    mask->SetEnabled(false);
  };
  if (instant) return finish();
  engine::RectTransform& rect = engine::RectTransform::Need(section->Owner());
  const std::optional<float> managed = modifier->ManagedHeight();
  const float start = managed.value_or(rect.Size().y);
  modifier->SetManagedHeight({});
  const float end = isShown ? engine::Layout::WantedSize(rect, 1).preferred : 0;
  modifier->SetManagedHeight(managed);
  if (start == end) return finish();

  engine::CanvasGroup* group = modifier->CanvasGroupModifier()->CanvasGroup();
  const float alpha = group->Alpha();
  const auto resize = [=](float part) {
    const float height = std::lerp(start, end, part);
    modifier->SetManagedHeight(height);
    modifier->SetIsOn(height != 0);
    group->SetAlpha(std::lerp(alpha, isShown ? 1.0f : 0.0f, part));
    group->SetBlocksHits(group->Alpha() == 1);  // touches miss what fades, but no button turns grey
  };
  resize(0);
  mask->SetEnabled(true);  // its rows would lie below the next ones
  engine::TweenNumber(0, 1, kSeconds, resize)
      .SetEase(sectionEase)
      .SetId(modifier)
      .Link(section->Owner())
      .OnComplete(finish);
}
