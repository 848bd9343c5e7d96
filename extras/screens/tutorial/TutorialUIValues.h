#pragma once
#include "ui/framework/IValueTrigger.h"
#include "ui/framework/popups/AbstractPopupController.h"
#include "utility/runtime/IUpdatee.h"

namespace Corvane {
class ISheetData;
class SheetController;
}  // namespace Corvane

/// Whether a popup or a sheet shows, for the conditions of the tutorial.
class TutorialUIValues : public engine::Component, public IValueTrigger, public ElbrinExtra::IUpdatee {
  DESCRIBED(TutorialUIValues, engine::Component, IValueTrigger)

 public:
  enum Category { kPopupsShowing, kSheetsShowing };

  Corvane::AbstractPopupController* PopupController() const { return popups_.Get(); }
  Corvane::SheetController* SheetController() const { return sheets_.Get(); }
  /// One popup that takes the place of another within a frame makes no difference.
  bool RecentlyHasPopup() const { return recentlyHasPopup_; }
  bool InstantHasPopup() const;

  std::vector<std::string> CategoryNames() const override { return {"PopupsShowing", "SheetsShowing"}; }
  double GetCategoryValue(int category) const override;

  void OnEnable() override;
  void OnDisable() override;
  void DoUpdate(float dt, ElbrinExtra::UpdateType updateType, bool realtime) override;

 private:
  void Bind(Corvane::AbstractPopupController* popups);
  void Bind(Corvane::SheetController* sheets);
  void BindControllers();
  void CheckPopup();
  void SetHasPopup(bool has);
  void OnPopupEvent(Corvane::PopupContainer*, Corvane::Popup*) { CheckPopup(); }
  void OnSheetShow(Corvane::ISheetData&) { OnSheetsChanged(); }
  void OnSheetsChanged() { ValueChanged(kSheetsShowing, GetCategoryValue(kSheetsShowing)); }

  engine::Ref<Corvane::AbstractPopupController> popups_;
  engine::Ref<Corvane::SheetController> sheets_;
  bool recentlyHasPopup_ = false;
};
