#pragma once
#include "ui/framework/popups/Popup.h"
#include "utility/runtime/ObjectExtensions.h"

class ConstructionManager;
class ConstructionManagerView;
class Supervisor;
namespace Corvane {
class SubViewList;
}
namespace ElbrinExtra::UI {
class UITabGroup;
}

/// The workshop: who wants a house or how far it is, what can be built, and who helps. All views of a
/// workshop in it show the one that it is opened with. Opened with somebody who helps, it leads to him.
class ConstructionMainPopup : public Corvane::Popup {
  DESCRIBED(ConstructionMainPopup, Corvane::Popup)

 public:
  engine::Ref<ElbrinExtra::UI::UITabGroup> tabGroup;
  engine::Ref<Corvane::SubViewList> managers;     // who work here
  engine::Ref<engine::SceneObject> medals, gems;  // to which those fly that are won here

  ConstructionManager* Manager() const { return manager_.Get(); }
  void SetManager(ConstructionManager* manager);

  bool ShowSiteBuildSection() const;
  bool ShowOrdersSection() const { return !ShowSiteBuildSection(); }
  bool ShowConstructionSection() const { return !ShowSiteBuildSection(); }

  /// Where cards of its managers are.
  void OpenShop();

  // ---- for developers
  void Test_RenewOrders();
  void Test_ClearCons();
  void Test_RndCons();
  void Test_RequestTimbrex();
  void Test_ResetStages();
  void Test_PayStage();
  void Test_BuildStage();
  void Test_CompleteStage();

  void OnEnable() override;
  void OnDisable() override;

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override { SetManager(nullptr); }

 private:
  void LeadTo(const Supervisor& helper);

  engine::Ref<ConstructionManager> manager_;
  ElbrinExtra::ObjectExtensions::CachedList<ConstructionManagerView> views_;
};
