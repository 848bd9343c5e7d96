#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/IValueTrigger.h"

namespace Corvane {
class ISheetData;
class Popup;
class PopupContainer;
class PopupController;
class SheetController;
}  // namespace Corvane

/// Tells whether a popup or a sheet shows. A popup that makes room for another one in the same frame changes
/// nothing.
class CommonUIValues : public engine::Component, public IValueTrigger {
  DESCRIBED(CommonUIValues, engine::Component, IValueTrigger)

 public:
  /// As it was told last.
  bool RecentlyHasPopup() const { return recentlyHasPopup_; }
  bool InstantHasPopup() const;
  bool InstantHasSheet() const;

  std::vector<std::string> CategoryNames() const override { return {"PopupsShowing", "SheetsShowing"}; }
  double GetCategoryValue(int category) const override;
  std::pair<bool, std::string> Validate(int, double) const override { return {true, ""}; }

  void OnEnable() override { Watch(); }
  void OnDisable() override;
  void OnFrame() override;
  void OnLate() override;

 protected:
  virtual void AfterValueChanged() {}

 private:
  enum Category { kPopups, kSheets };

  /// Those of the scene, which come and go.
  void Watch();
  void Watch(Corvane::PopupController* controller);
  void Watch(Corvane::SheetController* controller);
  void CheckPopups();
  void Raise(Category category);
  void OnPopupEvent(Corvane::PopupContainer*, Corvane::Popup*) { CheckPopups(); }
  void OnSheetShown(Corvane::ISheetData&) { Raise(kSheets); }
  void OnSheetDismissed() { Raise(kSheets); }

  engine::Ref<Corvane::PopupController> popups_;
  engine::Ref<Corvane::SheetController> sheets_;
  bool recentlyHasPopup_ = false;
};
