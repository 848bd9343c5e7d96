#pragma once
#include <vector>

#include "ui/framework/popups/Popup.h"

class OrderListView;
class OrderManager;
class OrderSub_AutoInfo;
class OrderSub_ConstructionInfo;
class OrderSub_PendingInfo;
class OrderSub_WaitingNew;
namespace ElbrinExtra {
class LayoutRefresher;
}  // namespace ElbrinExtra

/// The order book of the current world in one list. Each section is there while it has something to show, and
/// opens and closes smoothly.
class OrdersPopup_New : public Corvane::Popup {
  DESCRIBED(OrdersPopup_New, Corvane::Popup)

 public:
  engine::Ref<OrderListView> completedList;            // to be claimed
  engine::Ref<OrderListView> processingList;           // the one that is being delivered
  engine::Ref<OrderListView> queueingList;             // those that come after it
  engine::Ref<OrderListView> constructionRequestList;  // what the workshop asks for
  engine::Ref<OrderSub_PendingInfo> pendingInfo;
  engine::Ref<OrderSub_WaitingNew> waitingNew;
  engine::Ref<OrderSub_AutoInfo> autoInfo;
  engine::Ref<OrderSub_ConstructionInfo> constructionInfo;
  engine::Ref<ElbrinExtra::LayoutRefresher> listLayoutRefresher;
  engine::Ref<engine::SceneObject> bizPoints;  // to which those fly that are claimed here
  engine::Ease sectionEase = engine::Ease::Linear;

  ::OrderManager* OrderManager() const { return manager_.Get(); }

  void OnOrdersChanged();
  void OnAutoInfoNeedResize(bool justEnabled);
  void OnConstructionInfoNeedResize(bool justEnabled);

  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  std::vector<engine::Component*> Sections() const;
  void SetupLists();
  static void HoldHeight(engine::Component* section);
  void AnimateSection(engine::Component* section, bool instant);

  engine::Ref<::OrderManager> manager_;
};
